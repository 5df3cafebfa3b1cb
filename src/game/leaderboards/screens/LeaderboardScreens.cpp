/*
 * Registers the view classes of both leaderboards by name and defines the factory methods that
 * open their popups. The controller types are needed here and not by the callers, who only receive
 * a PopupFactory::Popup.
 */
#include "game/leaderboards/screens/DexLeaderboardPopupViewController.h"
#include "game/leaderboards/screens/StageLeaderboardPopupViewController.h"
#include "game/leaderboards/screens/cards/StageLeaderboardCardView.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterLeaderboardScreens() {
	ComponentTypes::Add<DexLeaderboardCardView>("DexLeaderboardCardView");
	ComponentTypes::Add<DexLeaderboardPopupView>("DexLeaderboardPopupView");
	ComponentTypes::Add<StageLeaderboardCardView>("StageLeaderboardCardView");
	ComponentTypes::Add<StageLeaderboardPopupView>("StageLeaderboardPopupView");
}

PopupFactory::Popup PopupFactory::CreateStageLeaderboardPopup() {
	return Push<StageLeaderboardPopupViewController>(DefaultPresentationArgs);
}

PopupFactory::Popup PopupFactory::CreateDexLeaderboardPopup() {
	// Unlike the stage leaderboard, this popup uses the detail presentation instead of the default
	// one.
	return Push<DexLeaderboardPopupViewController>(DetailPresentation);
}

} // namespace critters
