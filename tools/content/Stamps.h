#pragma once

#include <cstdint>
#include <map>
#include <mutex>
#include <string>
#include <vector>

namespace Content {

// Remembers from what each built file was made, so that only what changed is built again. A file is current when its
// sources, and those of this program, are the same as when it was written. May be used by several threads.
class Stamps {
public:
	// Files are also kept in the cache folder, by their sum, where other checkouts find them. Empty: no cache.
	Stamps(std::string outputFolder, std::string cacheFolder, const std::vector<std::string>& programSources);

	// A number that changes whenever one of the sources does.
	std::uint64_t Sum(const std::vector<std::string>& sources, const std::string& further = {}) const;

	// A text that changes whenever one of these built files does.
	std::string State(const std::vector<std::string>& outputs) const;
	// Whether a file of this name, in whatever folder, was asked for in this run.
	bool Has(const std::string& fileName) const;

	bool IsCurrent(const std::string& output, std::uint64_t sum) const;
	void Set(const std::string& output, std::uint64_t sum);
	// Writes a small file that was made anyway.
	void Write(const std::string& output, const std::string& content, std::uint64_t sum = 0);

	// Writes the stamps down. After a run without faults, files that nothing asked for any more are deleted.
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
// Leaves an unchanged file alone. A changed one is replaced at once, so that a running game never reads half of it.
void WriteFile(const std::string& path, const std::string& content);
std::vector<std::string> FilesBelow(const std::string& folder, const std::string& extension);

} // namespace Content
