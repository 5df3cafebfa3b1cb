#pragma once

#include "velmora/platform/components/Singleton.h"
#include "velmora/platform/time/TrustedClock.h"

namespace velmora {

// The game's trusted clock, used by all its timers. It is created on first use. Main thread only.
class AppDateTime : public AutoCreateManager<AppDateTime, TrustedClock> {
public:
	static constexpr const char* TypeName = "VQZ.AppDateTime";

	AppDateTime();

	// Returns the device's time if no clock can be created, because the app is quitting or no scene exists.
	static DateTime UtcNow() {
		AppDateTime* clock = Instance();
		return clock ? clock->GetUtcNow() : DateTime::UtcNow();
	}

	// False while the clock stands still because no time server has answered yet.
	static bool IsTrusted() {
		const AppDateTime* clock = Instance();
		return !clock || clock->validated();
	}

	// Raised just before validated() changes. Static, so that handlers can be bound without creating the clock.
	static IEventBinder<bool>& OnValidationChanged() { return validationChanged; }

	// The clock is always enabled. SetIsEnabled only stores the setting.
	static bool IsEnabled() { return true; }
	static void SetIsEnabled(bool isEnabled);

	void OnCreated() override;

private:
	static inline BindableEvent<bool> validationChanged{true};
};

} // namespace velmora
