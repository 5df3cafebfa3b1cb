#pragma once

#include "game/debug/BaseCheatsContainer.h"

namespace critters {

class Analytics;
class ILeaderboardClient;
class PopupFactory;
class ViewControllerFactory;

// Debug options for the language, recordings, leaderboards, and deliberate errors.
class AppCheatsContainer : public BaseCheatsContainer {
public:
	AppCheatsContainer(CheatServices& services, Analytics& analytics, ILeaderboardClient& leaderboardClient,
		PopupFactory& popupFactory, ViewControllerFactory& viewControllerFactory);

	const char* name() const override { return "App"; }
	std::vector<DebugOption> GetOptions() override;

private:
	void SetLocalizationOverride();
	void ResetLocalizationOverride();
	void TestViewLoadException();

	Analytics& analytics;
	ILeaderboardClient& leaderboardClient;
	PopupFactory& popupFactory;
	ViewControllerFactory& viewControllerFactory;
	std::string languageIdOverride;
	std::string targetPlayerId;
	std::string targetLeaderboard;
};

} // namespace critters
