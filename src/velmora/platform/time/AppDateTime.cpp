/*
 * Gives the game's clock its own preference keys and event, and logs HTTP synchronizations that
 * fail.
 */
#include "velmora/platform/time/AppDateTime.h"

#include "velmora/engine/device/Preferences.h"

namespace velmora {

AppDateTime::AppDateTime()
	: ManagerOf({"AppDateTimeServerOffset", "AppDateTime_LatestValidTime", "AppDateTimeBoot",
					"Core: error while getting remote clock: "},
		  validationChanged) {}

void AppDateTime::SetIsEnabled(bool isEnabled) {
	Preferences::Current().SetInteger("AppDateTime_IsEnabled", isEnabled);
}

void AppDateTime::OnCreated() {
	// Must come first, since the base creates the HTTP clock. It stays null if no server is
	// configured.
	ManagerOf::OnCreated();
	if (!httpClock()) return;
	httpClock()->onFinishSync().Bind(this, [](const SafeDateTimeClockSyncData& outcome) {
		if (!outcome.success) Log::Warning(outcome.message);
	});
}

} // namespace velmora
