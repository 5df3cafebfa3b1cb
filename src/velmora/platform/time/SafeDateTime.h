#pragma once

#include "velmora/platform/components/Singleton.h"
#include "velmora/platform/time/TrustedClock.h"

namespace velmora {

// The trusted clock of the platform's own clients. Independent of AppDateTime.
class SafeDateTime : public AutoCreateManager<SafeDateTime, TrustedClock> {
public:
	static constexpr const char* TypeName = "Velmora.Services.SafeDateTime";

	SafeDateTime() : ManagerOf(OwnNames, validationChanged) {}

	// If no clock can be created, returns the last valid time, like a clock that was never validated.
	static DateTime UtcNow() {
		SafeDateTime* clock = Instance();
		return clock ? clock->GetUtcNow() : ReadLastValidTime(OwnNames);
	}

	// Raised just before validated() changes. Static, so that handlers can be bound without creating the clock.
	static IEventBinder<bool>& OnValidationChanged() { return validationChanged; }

private:
	static constexpr Names OwnNames{"SafeDateTime_ServerOffset", "SafeDateTime_LatestValidTime", "SafeDateTimeBoot",
		"[SafeDateTime] {0} - error while getting remote clock: "};
	static inline BindableEvent<bool> validationChanged{true};
};

} // namespace velmora
