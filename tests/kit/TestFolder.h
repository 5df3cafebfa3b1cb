#pragma once

#include "kit/Replaced.h"
#include "velmora/engine/device/Folders.h"
#include "velmora/engine/device/Preferences.h"

#include <string>

// Gives the test its own empty folders and preferences, which are deleted at its end.
class TestFolder {
public:
	TestFolder();
	~TestFolder();

	const std::string& path() const { return path_; }
	// Simulates a restart of the app on the same device: everything that was not saved is lost.
	void RestartProcess();

private:
	std::string path_;
	Replaced<Folders> folders;
	Replaced<Preferences> preferences;
};
