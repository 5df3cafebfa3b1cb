#pragma once

#include "platform/components/Singleton.h"
#include "platform/time/TrustedClock.h"

namespace Velmora {

// The clock of the platform's own clients. It is a clock apart from the game's, with a memory of its own.
class SafeDateTime : public AutoCreateManager<SafeDateTime, TrustedClock> {
public:
	static constexpr const char* TypeName = "Velmora.Services.SafeDateTime";

	SafeDateTime()
		: ManagerOf({"SafeDateTime_ServerOffset", "SafeDateTime_LatestValidTime", "SafeDateTimeBoot",
			  "[SafeDateTime] {0} - error while getting remote clock: "}) {}

	static DateTime UtcNow() {
		SafeDateTime* clock = Instance();
		return clock ? clock->GetUtcNow() : DateTime::UtcNow();
	}
};

} // namespace Velmora
