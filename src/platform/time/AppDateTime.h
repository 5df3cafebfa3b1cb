#pragma once

#include "platform/components/Singleton.h"
#include "platform/time/TrustedClock.h"

namespace Velmora {

// The clock that all of the game's timers read. It starts at the first reading. Main thread only.
class AppDateTime : public AutoCreateManager<AppDateTime, TrustedClock> {
public:
	static constexpr const char* TypeName = "VQZ.AppDateTime";

	AppDateTime();

	// The device's time when no clock can be made: the app is quitting, or no game runs.
	static DateTime UtcNow() {
		AppDateTime* clock = Instance();
		return clock ? clock->GetUtcNow() : DateTime::UtcNow();
	}

	// Raised just before the answer of validated() changes. Static, so that listeners need no clock to exist.
	static IEventBinder<bool>& OnValidationChanged() { return validationChanged; }

	// The clock cannot be switched off. What was wished is only remembered.
	static bool IsEnabled() { return true; }
	static void SetIsEnabled(bool isEnabled);

	void OnCreated() override;

private:
	static inline BindableEvent<bool> validationChanged{true};
};

} // namespace Velmora
