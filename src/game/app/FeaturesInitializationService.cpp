#include "game/app/FeaturesInitializationService.h"

#include "game/analytics/Analytics.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/InstallInfo.h"

namespace critters {

void FeaturesInitializationService::Initialize() {
	for (const auto& feature : initializableFeatures) feature->Initialize();
	EvaluateSessionEvents();
}

void FeaturesInitializationService::EvaluateSessionEvents() {
	const DateTime today = platId.currentSessionStartDate().date();
	if (platId.previousSessionStartDate().date() >= today) return;
	const TimeSpan sinceInstall = today - platId.firstInstall().gameInstallDate().date();
	analytics.SendEvent(Format("dsi_{0}_session_start", sinceInstall.days()), true);
}

} // namespace critters
