#pragma once

#include <map>
#include <string>

// A snapshot of the files below a folder.
class DiskImage {
public:
	explicit DiskImage(std::string folder);

	// Makes the folder hold these files and no others.
	void Restore() const;
	bool operator==(const DiskImage&) const = default;

private:
	std::string folder;
	std::map<std::string, std::string> files; // contents by path
};
