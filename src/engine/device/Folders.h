#pragma once

#include "engine/injection/ProcessWide.h"

#include <string>

// Where the app finds and keeps its files. The game's settings can delete all persistent data and all temporary files;
// what the device keeps for the app, such as preferences and keys, lies apart and stays.
class Folders : public ProcessWide<Folders> {
public:
	std::string persistent; // saves and caches
	std::string shipped;    // files that came with the app, read-only
	std::string temporary;  // private to the app
	std::string device;     // preferences, secret key, due notifications

	// Everything that is written lies below one folder.
	static Folders In(const std::string& folder);
	// Makes these the current folders. Unlike Use, it leaves no trace in the user's data folder.
	static void UseFolder(const std::string& folder);
	// Below the user's data folder.
	static std::shared_ptr<Folders> MakeDefault();

	// Makes those that are missing, also after the settings deleted some.
	void Create() const;
};
