#include "kit/DiskImage.h"

#include <filesystem>
#include <fstream>

DiskImage::DiskImage(std::string folder) : folder(std::move(folder)) {
	for (const auto& entry : std::filesystem::recursive_directory_iterator(this->folder)) {
		if (!entry.is_regular_file()) continue;
		std::ifstream file(entry.path(), std::ios::binary);
		files[entry.path()].assign(std::istreambuf_iterator<char>(file), {});
	}
}

void DiskImage::Restore() const {
	for (const auto& [path, contents] : DiskImage(folder).files) std::filesystem::remove(path);
	for (const auto& [path, contents] : files) {
		std::filesystem::create_directories(std::filesystem::path(path).parent_path());
		std::ofstream(path, std::ios::binary) << contents;
	}
}
