#pragma once

#include "velmora/platform/core/PlatformSettings.h"

namespace velmora {

// The time servers. If none is set, the clocks use the device's time.
struct TimeSettings {
	std::string httpAddress; // responds to GET with the Unix time in seconds
	// Queried in turn, starting with the second one. In order: a national laboratory, the regional zones of the public
	// NTP pool (Europe, Asia, Oceania, North America, South America, Africa), two servers of a metrology institute, and
	// the global pool.
	std::vector<std::string> ntpServers;
	std::int32_t ntpPort = 123;

	void List(Members& m) { m("HttpAddress", httpAddress)("NtpServers", ntpServers)("NtpPort", ntpPort); }
	static TimeSettings Current() { return PlatformSettings::Current().Section<TimeSettings>("Time"); }

	bool isEmpty() const { return httpAddress.empty() && ntpServers.empty(); }
};

} // namespace velmora
