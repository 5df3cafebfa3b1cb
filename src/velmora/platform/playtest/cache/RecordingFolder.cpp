/*
 * Keeps a process-wide list of claimed folder paths, so that a scan for leftovers skips recordings
 * still in use. Constructor, destructor and Scan work under one lock, which also covers the
 * deletions, so a scan cannot meet a folder that is half deleted by a destructor.
 */
#include "velmora/platform/playtest/cache/RecordingFolder.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/device/Files.h"

#include <filesystem>
#include <mutex>
#include <set>

namespace velmora::Playtests {

namespace {

// Static, since jobs on worker threads may outlive a restart of the game.
std::mutex claimsLock;
std::multiset<std::string> claims;

// The count includes the recording itself: with fewer than two folders it is the last one, and the
// experiment's folder goes with it.
void DeleteRecording(const std::string& path) {
	if (!Files::FolderExists(path)) return;
	const std::string experiment = std::filesystem::path(path).parent_path();
	Files::DeleteFolder(Files::FoldersIn(experiment).size() < 2 ? experiment : path, true);
}

// Archives are written to a temporary file with a longer name, which remains if the process is killed.
void DeleteUnfinishedArchives(const std::string& folder) {
	for (const std::string& file : Files::FilesIn(folder, "*.zip.*", false)) Files::Delete(file);
}

} // namespace

RecordingFolder::RecordingFolder(std::string path) : path(std::move(path)) {
	const std::lock_guard lock(claimsLock);
	claims.insert(this->path);
}

RecordingFolder::~RecordingFolder() {
	const std::lock_guard lock(claimsLock);
	// Erasing by iterator removes one claim. Erasing by value would drop equal claims of other
	// objects too.
	claims.erase(claims.find(path));
	if (isDiscarded) Log::Guard("Deleting a playtest recording", [this] { DeleteRecording(path); });
}

std::vector<std::string> RecordingFolder::Scan(const std::string& basePath) {
	const std::lock_guard lock(claimsLock);
	std::vector<std::string> found;
	for (const std::string& experiment : Files::FoldersIn(basePath)) {
		const std::vector<std::string> recordings = Files::FoldersIn(experiment);
		// The slash keeps a claim in "exp10" from counting for "exp1". A claim protects an
		// experiment's folder even while it has no subfolders.
		const auto isInside = [&](const std::string& claim) { return claim.starts_with(experiment + "/"); };
		if (recordings.empty() && std::ranges::none_of(claims, isInside)) Files::DeleteFolder(experiment, true);
		for (const std::string& recording : recordings) {
			if (claims.contains(recording)) continue;
			DeleteUnfinishedArchives(recording);
			if (Files::FilesIn(recording).empty())
				Files::DeleteFolder(recording, true);
			else
				found.push_back(recording);
		}
	}
	return found;
}

} // namespace velmora::Playtests
