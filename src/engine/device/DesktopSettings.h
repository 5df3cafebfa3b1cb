#pragma once

#include <optional>
#include <string>
#include <vector>

class Members;

// The file content/settings/device.json: what a phone learns from its system and from the app's package, and a desktop
// has to be told.
struct DesktopSettings {
	std::optional<std::string> appVersion; // three numbers
	std::optional<std::string> buildNumber;
	int systemLevel = 0;
	std::vector<std::string> installedApps; // of the same maker, by package id
	std::string advertisingId;
	bool isTrackingLimited = false;

	// Tells the device and the install's identity.
	void Apply() const;

	void List(Members& m);
};
