#include "Content.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>
#include <functional>

#include "Addresses.h"
#include "BuildInfo.h"
#include "Copies.h"
#include "DataSets.h"
#include "Fonts.h"
#include "Pictures.h"
#include "Sounds.h"
#include "Stamps.h"
#include "Texts.h"
#include "velmora/base/Exception.h"

namespace Content {

namespace {

// Holds an exclusive file lock on a folder, so that concurrent builds into it run one after the other.
class FolderLock {
public:
	explicit FolderLock(const std::string& folder) {
		std::filesystem::create_directories(folder);
		file_ = open((folder + "/lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644);
		if (file_ < 0 || flock(file_, LOCK_EX) != 0) throw FileException("The folder " + folder + " cannot be locked");
	}
	~FolderLock() { close(file_); }
	FolderLock(const FolderLock&) = delete;

private:
	int file_;
};

// The tool's own sources and those of the file formats. A change to any of them invalidates every built file.
std::vector<std::string> ProgramSources(const std::string& projectFolder) {
	std::vector<std::string> sources;
	for (const char* folder :
		{"/tools/content", "/tools/synth", "/src/velmora/engine/picture", "/src/velmora/engine/sound"}) {
		for (const std::string& file : FilesBelow(projectFolder + folder, ".cpp")) {
			const bool isFormat = file.ends_with("/AtlasFile.cpp") || file.ends_with("/SoundClip.cpp");
			if (isFormat || std::string_view(folder).starts_with("/tools")) sources.push_back(file);
		}
	}
	return sources;
}

} // namespace

void Build(const std::string& projectFolder, const std::string& outputFolder, const std::string& cacheFolder) {
	const FolderLock lock(outputFolder);
	const std::string source = projectFolder + "/content";
	Stamps stamps(outputFolder, cacheFolder, ProgramSources(projectFolder));
	std::string faults;
	const auto step = [&faults](const std::function<void()>& work) {
		try {
			work();
		} catch (const std::exception& fault) {
			faults += fault.what() + std::string("\n");
		}
	};
	step([&] { CopyFiles(source, stamps); });
	step([&] { CopyFonts(source, stamps); });
	step([&] { WriteBuildInfo(stamps); });
	step([&] { BuildTexts(source, stamps); });
	step([&] { BuildDataSets(source, stamps); });
	step([&] { BuildSounds(source, stamps); });
	// One step: after a broken drawing, a thousand dangling addresses would bury the cause.
	step([&] { BuildAddresses(source, BuildPictures(source, stamps), stamps); });
	stamps.Finish(faults.empty());
	if (!faults.empty()) throw Exception(faults);
}

} // namespace Content
