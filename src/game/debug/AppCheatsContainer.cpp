#include "game/debug/AppCheatsContainer.h"

#include "game/analytics/Analytics.h"
#include "game/app/AppDependenciesInitializer.h"
#include "game/config/RemoteConfigManager.h"
#include "game/leaderboards/ILeaderboardClient.h"
#include "game/rules/Defines.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/localization/Localization.h"

namespace critters {

AppCheatsContainer::AppCheatsContainer(CheatServices& services, Analytics& analytics,
	ILeaderboardClient& leaderboardClient, PopupFactory& popupFactory, ViewControllerFactory& viewControllerFactory)
	: BaseCheatsContainer(services),
	  analytics(analytics),
	  leaderboardClient(leaderboardClient),
	  popupFactory(popupFactory),
	  viewControllerFactory(viewControllerFactory),
	  languageIdOverride(Localization::GetSelectedLanguageId()) {}

std::vector<DebugOption> AppCheatsContainer::GetOptions() {
	return {
		DebugOption::Value("Localization", "LanguageIdOverride", languageIdOverride),
		DebugOption::Action("Localization", "SetLocalizationOverride", [this] { SetLocalizationOverride(); }),
		DebugOption::Action("Localization", "ResetLocalizationOverride", [this] { ResetLocalizationOverride(); }),
		DebugOption::Action("PTAAS", "StartRecording", [this] { analytics.SendEvent("playT", true); }),
		DebugOption::Action("PTAAS", "StopRecording", [this] { analytics.SendEvent("playS", true); }),
		DebugOption::Action("PTAAS", "AbortRecording", [this] { analytics.SendEvent("playA", true); }),
		DebugOption::Action("Other", "OpenProfileEdit", [this] { popupFactory.CreatePlayerProfileEditPopup(); }),
		DebugOption::Value("Other", "TargetPlayerId", targetPlayerId),
		DebugOption::Value("Other", "TargetLeaderboard", targetLeaderboard),
		DebugOption::Action("Other", "RemoveFromLeaderboard",
			[this] { leaderboardClient.RemoveEntity(targetLeaderboard, targetPlayerId, {}).Forget(); }),
		DebugOption::Action("Test", "TestException", [] { throw Exception("Test exception from AppCheatsContainer"); }),
		DebugOption::Action("Exceptions Test", "TestViewLoadException", [this] { TestViewLoadException(); }),
		DebugOption::Action("", "RemoveCalibrationOverride",
			[] { Preferences::Current().Delete(Defines::CalibrationOverridePreference); }),
		DebugOption::Action(
			"", "PresentDex", [this] { popupFactory.CreateDexPopup(false, false, "chicken", false, false, false); }),
	};
}

void AppCheatsContainer::SetLocalizationOverride() {
	Preferences::Current().SetText(AppDependenciesInitializer::LanguagePreference, languageIdOverride);
	RestartGame();
}

void AppCheatsContainer::ResetLocalizationOverride() {
	Preferences::Current().Delete(AppDependenciesInitializer::LanguagePreference);
	RestartGame();
}

void AppCheatsContainer::TestViewLoadException() {
	CancellationSource source;
	viewControllerFactory.CreateAreaInformation()->Load(source.token()).Forget();
	source.Cancel();
}

} // namespace critters
