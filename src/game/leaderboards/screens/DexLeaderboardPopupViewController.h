/*
 * Hooks the base leaderboard popup up to dex data. The service passed to the constructor goes to
 * the base, CreateGridHandler supplies the handler that fills the cards, and OnLoadComplete adds
 * the info button before the base continues.
 */
#pragma once

#include "game/leaderboards/DexLeaderboardService.h"
#include "game/leaderboards/screens/BaseLeaderboardPopupViewController.h"
#include "game/leaderboards/screens/DexLeaderboardGridHandler.h"
#include "game/ui/popups/PopupFactory.h"

namespace critters {

// The leaderboard of dex scores, with a button that explains how the score is calculated.
class DexLeaderboardPopupViewController final : public BaseLeaderboardPopupViewController<DexLeaderboardPopupView> {
public:
	NAMED(DexLeaderboardPopupViewController);
	DexLeaderboardPopupViewController(ViewControllerContext& context, DexLeaderboardService& service)
		: BaseLeaderboardPopupViewController(context, service) {}

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override {
		// The button belongs to the view, so it can be bound only once loading has produced one.
		disposables.Add(view->infoButton->clicked().Bind(this, [this] { popupFactory.CreateDexScoreSystem(); }));
		// The base's task is handed on, so the caller waits for the base's work too.
		return BaseLeaderboardPopupViewController::OnLoadComplete(cancellation);
	}

	std::shared_ptr<BaseLeaderboardGridHandler> CreateGridHandler(
		BaseLeaderboardGridHandler::Sources sources) override {
		return std::make_shared<DexLeaderboardGridHandler>(std::move(sources));
	}
};

} // namespace critters
