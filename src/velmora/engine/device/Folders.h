#pragma once

#include "velmora/engine/injection/ProcessWide.h"

#include <string>

namespace velmora {

// The app's directories. The game's settings screen can delete all persistent data and temporary files; the device
// folder, with preferences and keys, is separate and survives that.
class Folders : public ProcessWide<Folders> {
public:
	std::string persistent; // saves and caches
	std::string shipped;    // files that came with the app, read-only
	std::string temporary;  // private to the app
	std::string device;     // preferences, secret key, due notifications

	// Puts all writable folders below the given one.
	static Folders In(const std::string& folder);
	// Makes these the current folders. Unlike Use, it creates nothing in the user's data folder.
	static void UseFolder(const std::string& folder);
	// Below the user's data folder, in one that has the name of the app's package.
	static std::shared_ptr<Folders> MakeDefault();
	// Whether that has happened.
	static bool areNamed();

	// Creates the missing folders, also after the settings screen has deleted some.
	void Create() const;
};

} // namespace velmora
