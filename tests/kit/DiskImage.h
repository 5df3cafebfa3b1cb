#pragma once

#include <map>
#include <string>

// A snapshot of all files in a folder, as for a backup.
class DiskImage {
public:
	explicit DiskImage(std::string folder);

	// Restores the files of the snapshot and deletes all others.
	void Restore() const;
	bool operator==(const DiskImage&) const = default;

private:
	std::string folder;
	std::map<std::string, std::string> files; // contents by path
};
