#pragma once

#include "platform/components/Singleton.h"
#include "platform/time/TrustedClock.h"

namespace Velmora {

// The clock of the platform's own clients. It is a clock apart from the game's, with a memory of its own.
class SafeDateTime : public AutoCreateManager<SafeDateTime, TrustedClock> {
public:
	static constexpr const char* TypeName = "Velmora.Services.SafeDateTime";

	SafeDateTime() : ManagerOf(OwnNames, validationChanged) {}

	// Where no clock can be made, time stands still as it does for a clock that nobody has validated.
	static DateTime UtcNow() {
		SafeDateTime* clock = Instance();
		return clock ? clock->GetUtcNow() : ReadLastValidTime(OwnNames);
	}

	// Raised just before the answer of validated() changes. Static, so that listeners need no clock to exist.
	static IEventBinder<bool>& OnValidationChanged() { return validationChanged; }

private:
	static constexpr Names OwnNames{"SafeDateTime_ServerOffset", "SafeDateTime_LatestValidTime", "SafeDateTimeBoot",
		"[SafeDateTime] {0} - error while getting remote clock: "};
	static inline BindableEvent<bool> validationChanged{true};
};

} // namespace Velmora
