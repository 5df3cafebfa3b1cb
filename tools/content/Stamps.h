#pragma once

#include <cstdint>
#include <map>
#include <mutex>
#include <string>
#include <vector>

namespace Content {

// The state of the incremental build: a content hash of the sources of each built file. A file is up to date when its
// sources, and those of this tool, are the same as when it was written. Thread-safe.
class Stamps {
public:
	// Built files are also stored in the cache folder, keyed by their hash and shared between checkouts. An empty path
	// turns the cache off.
	Stamps(std::string outputFolder, std::string cacheFolder, const std::vector<std::string>& programSources);

	// A hash of the sources' paths and contents, of the further text, and of this tool's own sources.
	std::uint64_t Sum(const std::vector<std::string>& sources, const std::string& further = {}) const;

	// A fingerprint of these built files, for an output that depends on them.
	std::string State(const std::vector<std::string>& outputs) const;
	// Whether this run has queried or built a file of this name, in any folder.
	bool Has(const std::string& fileName) const;

	// Also restores the file from the cache if it is there, and marks it as still wanted.
	bool IsCurrent(const std::string& output, std::uint64_t sum) const;
	void Set(const std::string& output, std::uint64_t sum);
	// Writes the file and records its hash.
	void Write(const std::string& output, const std::string& content, std::uint64_t sum = 0);

	// Saves the hashes. After a run without errors, stale outputs, which no step has queried or built, are deleted.
	void Finish(bool isComplete);

	const std::string& folder() const { return folder_; }

private:
	std::uint64_t SumOf(const std::string& source) const;
	std::string CachePath(const std::string& output, std::uint64_t sum) const;
	void PruneCache() const;

	struct Stamp {
		std::uint64_t sum = 0;
		bool isAskedFor = false;
	};

	std::string folder_;
	std::string cache_;
	std::uint64_t program_ = 0;
	mutable std::mutex lock_;
	mutable std::map<std::string, Stamp> stamps_;
	mutable std::map<std::string, std::uint64_t> sums_; // of the sources read so far
};

std::string ReadFile(const std::string& path);
// Does not touch an unchanged file. A changed one is replaced atomically, so that a running game never reads half of
// it.
void WriteFile(const std::string& path, const std::string& content);
std::vector<std::string> FilesBelow(const std::string& folder, const std::string& extension);

} // namespace Content
