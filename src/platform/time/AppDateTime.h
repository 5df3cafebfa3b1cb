#pragma once

#include "platform/components/Singleton.h"
#include "platform/time/TrustedClock.h"

namespace Velmora {

// The clock that all of the game's timers read. It starts at the first reading. Main thread only.
class AppDateTime : public AutoCreateManager<AppDateTime, TrustedClock> {
public:
	static constexpr const char* TypeName = "VQZ.AppDateTime";

	AppDateTime() : ManagerOf({"AppDateTimeServerOffset", "AppDateTime_LatestValidTime", "AppDateTimeBoot"}) {}

	// The device's time when no clock can be made: the app is quitting, or no game runs.
	static DateTime UtcNow() {
		AppDateTime* clock = Instance();
		return clock ? clock->GetUtcNow() : DateTime::UtcNow();
	}
};

} // namespace Velmora
