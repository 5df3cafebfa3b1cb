#include "Stamps.h"

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <sstream>

#include "base/Exception.h"

namespace Content {

namespace {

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
	std::uint64_t rest = bytes.size();
	std::memcpy(&rest, bytes.data(), bytes.size());
	return Mix(Mix(sum, rest), bytes.size());
}

} // namespace

Stamps::Stamps(std::string outputFolder, const std::vector<std::string>& programSources)
	: folder_(std::move(outputFolder)) {
	std::filesystem::create_directories(folder_);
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
	if (found == stamps_.end()) return false;
	found->second.isAskedFor = true;
	return found->second.sum == sum && std::filesystem::exists(folder_ + "/" + output);
}

void Stamps::Set(const std::string& output, std::uint64_t sum) {
	const std::scoped_lock lock(lock_);
	stamps_[output] = {sum, true};
}

void Stamps::Write(const std::string& output, const std::string& content, std::uint64_t sum) {
	WriteFile(folder_ + "/" + output, content);
	Set(output, sum);
}

void Stamps::Finish(bool isComplete) {
	std::ostringstream text;
	for (const auto& [output, stamp] : stamps_) {
		if (isComplete && !stamp.isAskedFor)
			std::filesystem::remove(folder_ + "/" + output);
		else
			text << stamp.sum << ' ' << output << '\n';
	}
	WriteFile(folder_ + "/stamps", text.str());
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
	std::sort(files.begin(), files.end());
	return files;
}

} // namespace Content
