#pragma once

#include "velmora/base/Enum.h"

#include <cstdint>
#include <optional>
#include <string>

namespace velmora {

ENUM(PlatformType, Android, Editor, iOS, Linux, Mac, Windows);

struct SystemAndroidInfo {
	std::int32_t apiLevel = 0;
	std::string brand;
	std::string device;
	std::string androidId;
	bool isGooglePlayServicesAvailable = false;

	std::string ToText() const;
};

struct SystemIOSInfo {
	std::string vendorIdentifier;

	std::string ToText() const;
};

// Hardware and operating system of the device.
struct SystemInfo {
	PlatformType platform{};
	std::string version; // of the operating system
	std::int32_t totalMemorySize = 0;  // in megabytes
	std::string gpuName;
	std::optional<SystemAndroidInfo> android;
	std::optional<SystemIOSInfo> iOS;

	std::string ToText() const;
};

} // namespace velmora
