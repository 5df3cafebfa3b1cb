#pragma once

#include <optional>
#include <string>
#include <vector>

namespace velmora {

class Members;

// The file content/settings/device.json: values that a phone gets from its operating system and the app's package, and
// that a desktop needs as configuration.
struct DesktopSettings {
	std::optional<std::string> appVersion; // three numbers
	std::optional<std::string> buildNumber;
	int systemLevel = 0;
	std::vector<std::string> installedApps; // of the same maker, by package id
	std::string advertisingId;
	bool isTrackingLimited = false;

	// Copies the values to Device and IInstallIdentity.
	void Apply() const;

	void List(Members& m);
};

} // namespace velmora
