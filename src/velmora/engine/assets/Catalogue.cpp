#include "velmora/engine/assets/Assets.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Csv.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Files.h"

#include <filesystem>
#include <mutex>
#include <unordered_map>

namespace velmora {

namespace {

// The shipped files are the same for every run of the game. Workers look things up too.
struct Index {
	std::mutex lock;
	std::unordered_map<std::string, std::string> byAddress; // by address plus extension
	std::unordered_map<std::string, std::string> drawings;  // by address
	bool isOpen = false;
};

Index& TheIndex() {
	static auto* index = new Index;
	return *index;
}

void ReadAddresses(const std::string& path, std::unordered_map<std::string, std::string>& files,
	std::unordered_map<std::string, std::string>& drawings) {
	for (const CsvRow& cells : ParseCsv(Files::ReadAllText(path))) {
		if (cells.size() < 2 || cells[1].empty()) continue;
		const std::filesystem::path file(std::string(Trim(cells[1])));
		const auto found = files.find(file.filename().string());
		if (found != files.end()) files[cells[0] + file.extension().string()] = found->second;
		if (cells.size() > 2 && !Trim(cells[2]).empty()) drawings[cells[0]] = Trim(cells[2]);
	}
}

}  // namespace

void Catalogue::Open(const std::vector<std::string>& folders) {
	std::unordered_map<std::string, std::string> files;
	std::unordered_map<std::string, std::string> drawings;
	for (const auto& folder : folders) {
		std::error_code error;
		for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, error)) {
			std::error_code ignored;
			if (entry.is_regular_file(ignored)) files[entry.path().filename().string()] = entry.path().string();
		}
		if (error)
			throw FolderNotFoundException("The content folder " + folder + " cannot be read: " + error.message());
	}
	if (const auto addresses = files.find("addresses.csv"); addresses != files.end()) {
		ReadAddresses(std::string(addresses->second), files, drawings);
	}
	std::lock_guard guard(TheIndex().lock);
	TheIndex().drawings = std::move(drawings);
	TheIndex().byAddress = std::move(files);
	TheIndex().isOpen = true;
}

std::string Catalogue::FileOf(std::string_view address, std::string_view ending) {
	std::lock_guard guard(TheIndex().lock);
	const auto found = TheIndex().byAddress.find(std::string(address) + std::string(ending));
	return found == TheIndex().byAddress.end() ? std::string() : found->second;
}

std::string Catalogue::DrawingOf(std::string_view address) {
	std::lock_guard guard(TheIndex().lock);
	const auto found = TheIndex().drawings.find(std::string(address));
	return found == TheIndex().drawings.end() ? std::string() : found->second;
}

std::string Catalogue::Read(std::string_view address, std::string_view ending) {
	const std::string path = FileOf(address, ending);
	if (!path.empty()) return Files::ReadAllBytes(path);
	std::lock_guard guard(TheIndex().lock);
	const char* reason = !TheIndex().isOpen ? ", since Catalogue::Open was not called"
		: TheIndex().byAddress.empty()      ? ", since the opened folders are empty"
											: "";
	throw FileNotFoundException("The game has no file for " + std::string(address) + std::string(ending) + reason);
}

} // namespace velmora
