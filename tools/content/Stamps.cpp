/*
 * Maps each built file to the sum of its sources, and uses this to decide whether the file is
 * kept, restored from the cache or built again. A build step calls Sum, then IsCurrent, and after
 * building Set or Write. Finish writes the map to the "stamps" file, which the constructor of the
 * next run loads. One mutex guards the stamps and the source sums, but Finish does not take it, so
 * it must run after all jobs have ended.
 */
#include "Stamps.h"

#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <sstream>

#include "velmora/base/Exception.h"

namespace Content {

namespace {

// A multiplication carries changes only towards the higher bits; the shift brings them back down.
std::uint64_t Mix(std::uint64_t sum, std::uint64_t word) {
	sum = (sum ^ word) * 0x9e3779b97f4a7c15u;
	return sum ^ (sum >> 32);
}

std::uint64_t Mix(std::uint64_t sum, std::string_view bytes) {
	for (; bytes.size() >= sizeof(std::uint64_t); bytes.remove_prefix(sizeof(std::uint64_t))) {
		std::uint64_t word = 0;
		std::memcpy(&word, bytes.data(), sizeof(word));
		sum = Mix(sum, word);
	}
	// Up to seven bytes are left over: 20 bytes make two words and a rest of four. Mixing in the
	// length of the rest tells apart texts that differ only in zero bytes at the end.
	std::uint64_t rest = bytes.size();
	std::memcpy(&rest, bytes.data(), bytes.size());
	return Mix(Mix(sum, rest), bytes.size());
}

// Hard links cost neither time nor disk space, and are safe because built files are replaced, never written in place.
bool LinkOrCopy(const std::filesystem::path& from, const std::filesystem::path& to) {
	if (!std::filesystem::exists(from)) return false;
	std::error_code error;
	std::filesystem::create_directories(to.parent_path(), error);
	// The process id keeps apart the temporary files of processes that share a cache.
	const std::string fresh = to.string() + ".new" + std::to_string(getpid());
	std::filesystem::create_hard_link(from, fresh, error);
	// Hard links cannot cross file systems, so a copy takes over when linking fails.
	if (error) std::filesystem::copy_file(from, fresh, error);
	if (!error) std::filesystem::rename(fresh, to, error);
	// Kept before the removal below, which overwrites the error.
	const bool isDone = !error;
	std::filesystem::remove(fresh, error); // rename does nothing when both names are links to one file
	return isDone;
}

} // namespace

Stamps::Stamps(std::string outputFolder, std::string cacheFolder, const std::vector<std::string>& programSources)
	: folder_(std::move(outputFolder)), cache_(std::move(cacheFolder)) {
	std::filesystem::create_directories(folder_);
	// Sum starts from program_, which is still 0 here. From now on it is part of each sum, so a
	// change to the tool makes all of them stale.
	program_ = Sum(programSources);
	std::ifstream file(folder_ + "/stamps");
	std::string output;
	for (std::uint64_t sum = 0; file >> sum && std::getline(file >> std::ws, output);) stamps_[output].sum = sum;
}

std::uint64_t Stamps::Sum(const std::vector<std::string>& sources, const std::string& further) const {
	std::uint64_t sum = Mix(program_, std::string_view(further));
	for (const std::string& source : sources) sum = Mix(Mix(sum, std::string_view(source)), SumOf(source));
	return sum;
}

// Each source is read once per run, even when many outputs depend on it, as species files do.
std::uint64_t Stamps::SumOf(const std::string& source) const {
	const std::scoped_lock lock(lock_);
	const auto [found, isNew] = sums_.try_emplace(source);
	if (isNew) found->second = Mix(0, std::string_view(ReadFile(source)));
	return found->second;
}

std::string Stamps::State(const std::vector<std::string>& outputs) const {
	const std::scoped_lock lock(lock_);
	std::string state;
	for (const std::string& output : outputs) state += output + ' ' + std::to_string(stamps_[output].sum) + '\n';
	return state;
}

bool Stamps::Has(const std::string& fileName) const {
	const std::scoped_lock lock(lock_);
	return std::ranges::any_of(stamps_, [&](const auto& stamp) {
		return stamp.second.isAskedFor && std::filesystem::path(stamp.first).filename() == fileName;
	});
}

bool Stamps::IsCurrent(const std::string& output, std::uint64_t sum) const {
	const std::scoped_lock lock(lock_);
	const auto found = stamps_.find(output);
	if (found != stamps_.end()) {
		// Marked before the comparison, so that Finish does not delete an output that is stale but
		// still wanted.
		found->second.isAskedFor = true;
		if (found->second.sum == sum && std::filesystem::exists(folder_ + "/" + output)) return true;
	}
	if (cache_.empty() || !LinkOrCopy(CachePath(output, sum), folder_ + "/" + output)) return false;
	stamps_[output] = {sum, true};
	return true;
}

// The output's name is part of the key, because outputs can share a sum, as a font and its licence
// do.
std::string Stamps::CachePath(const std::string& output, std::uint64_t sum) const {
	return cache_ + "/" + std::to_string(Mix(sum, std::string_view(output)));
}

// Evicts the entries that are older than 30 days and hard-linked into no checkout.
void Stamps::PruneCache() const {
	const auto limit = std::filesystem::file_time_type::clock::now() - std::chrono::days(30);
	std::error_code error;
	for (const auto& entry : std::filesystem::directory_iterator(cache_, error)) {
		// Linking leaves the write time alone, so the age counts from when the data was written,
		// not from its last use.
		if (entry.hard_link_count(error) == 1 && entry.last_write_time(error) < limit)
			std::filesystem::remove(entry.path(), error);
	}
}

void Stamps::Set(const std::string& output, std::uint64_t sum) {
	const std::scoped_lock lock(lock_);
	stamps_[output] = {sum, true};
	// The file must already be complete in the output folder. A sum of 0, the default of Write,
	// keeps it out of the cache, and a failure to store it there is ignored.
	if (sum != 0 && !cache_.empty()) LinkOrCopy(folder_ + "/" + output, CachePath(output, sum));
}

void Stamps::Write(const std::string& output, const std::string& content, std::uint64_t sum) {
	WriteFile(folder_ + "/" + output, content);
	Set(output, sum);
}

void Stamps::Finish(bool isComplete) {
	std::ostringstream text;
	for (const auto& [output, stamp] : stamps_) {
		// After a failed run, some steps may not have asked for their outputs, so nothing is
		// deleted and the old stamps are kept.
		if (isComplete && !stamp.isAskedFor)
			std::filesystem::remove(folder_ + "/" + output);
		else
			text << stamp.sum << ' ' << output << '\n';
	}
	WriteFile(folder_ + "/stamps", text.str());
	if (!cache_.empty()) PruneCache();
}

std::string ReadFile(const std::string& path) {
	std::ifstream file(path, std::ios::binary);
	if (!file) throw FileNotFoundException("There is no file \"" + path + "\"");
	return {std::istreambuf_iterator<char>(file), {}};
}

void WriteFile(const std::string& path, const std::string& content) {
	if (std::filesystem::exists(path) && ReadFile(path) == content) return;
	std::filesystem::create_directories(std::filesystem::path(path).parent_path());
	const std::string fresh = path + ".new";
	std::ofstream file(fresh, std::ios::binary);
	file << content;
	// Closing flushes the data, so a failed write shows in the check below, before the rename
	// replaces the old file.
	file.close();
	if (!file) throw FileException("The file \"" + fresh + "\" cannot be written");
	std::filesystem::rename(fresh, path);
}

std::vector<std::string> FilesBelow(const std::string& folder, const std::string& extension) {
	std::vector<std::string> files;
	if (std::filesystem::exists(folder)) {
		for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
			if (entry.is_regular_file() && entry.path().extension() == extension)
				files.push_back(entry.path().string());
		}
	}
	// Directories are read in no defined order; sorting keeps sums and pairs the same between
	// runs, and BuildPictures searches the result by bisection.
	std::sort(files.begin(), files.end());
	return files;
}

} // namespace Content
