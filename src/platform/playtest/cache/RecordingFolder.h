#pragma once

#include <atomic>
#include <string>
#include <vector>

namespace Velmora::Playtests {

// A claim on the folder of one recording, shared by whoever still writes there: the cache and its compression jobs.
// A claimed folder is hidden from the scan for earlier recordings, and a discarded one is deleted when the last holder
// lets go. Both hold on any thread, and also when the game restarts while a job runs.
class RecordingFolder {
public:
	explicit RecordingFolder(std::string path);
	~RecordingFolder();
	RecordingFolder(const RecordingFolder&) = delete;
	RecordingFolder& operator=(const RecordingFolder&) = delete;

	void Discard() { isDiscarded = true; }

	// The unclaimed recording folders that hold files. Deletes those that hold none, and empty experiment folders.
	static std::vector<std::string> Scan(const std::string& basePath);

private:
	const std::string path;
	std::atomic<bool> isDiscarded = false;
};

} // namespace Velmora::Playtests
