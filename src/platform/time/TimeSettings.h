#pragma once

#include "platform/core/PlatformSettings.h"

namespace Velmora {

// Where the clocks learn the time. Without any source they go by the device.
struct TimeSettings {
	std::string httpAddress; // answers a GET with the seconds since 1970
	// Asked in turn, beginning with the second: a national laboratory, the zones of the public pool (Europe, Asia,
	// Oceania, North America, South America, Africa), two servers of a metrology institute, the whole pool.
	std::vector<std::string> ntpServers;
	std::int32_t ntpPort = 123;

	void List(Members& m) { m("HttpAddress", httpAddress)("NtpServers", ntpServers)("NtpPort", ntpPort); }
	static TimeSettings Current() { return PlatformSettings::Current().Section<TimeSettings>("Time"); }

	bool isEmpty() const { return httpAddress.empty() && ntpServers.empty(); }
};

} // namespace Velmora
