#pragma once

#include <atomic>
#include <string>
#include <vector>

namespace velmora::Playtests {

// Reference-counted ownership of a recording's folder, shared by the cache and its compression jobs. Scan ignores owned
// folders. A discarded folder is deleted when its last owner releases it. Thread-safe, and still valid if the game
// restarts while a job is running.
class RecordingFolder {
public:
	explicit RecordingFolder(std::string path);
	~RecordingFolder();
	RecordingFolder(const RecordingFolder&) = delete;
	RecordingFolder& operator=(const RecordingFolder&) = delete;

	void Discard() { isDiscarded = true; }

	// Returns unowned recording folders that contain files, and deletes empty ones.
	static std::vector<std::string> Scan(const std::string& basePath);

private:
	const std::string path;
	std::atomic<bool> isDiscarded = false;
};

} // namespace velmora::Playtests
