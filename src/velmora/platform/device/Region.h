#pragma once

#include "velmora/engine/device/Device.h"

namespace velmora {

// The device's current region settings.
class Region {
public:
	static std::string Id() { return Device::Current().country; }      // "BR"
	static std::string Locale() { return Device::Current().language; } // "pt"
	static std::string TimeZone() { return Device::Current().timeZoneText(); }
};

} // namespace velmora
