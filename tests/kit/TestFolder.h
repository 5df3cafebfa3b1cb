#pragma once

#include "engine/device/Folders.h"
#include "engine/device/Preferences.h"
#include "kit/Replaced.h"

#include <string>

// A device with empty folders and preferences of its own, deleted at the end of the test.
class TestFolder {
public:
	TestFolder();
	~TestFolder();

	const std::string& path() const { return path_; }
	// The app starts anew on the same device: what was not saved is lost.
	void RestartProcess();

private:
	std::string path_;
	Replaced<Folders> folders;
	Replaced<Preferences> preferences;
};
