/*
 * Shows the leaderboard button while the player has a server id, and opens the leaderboard on a
 * press.
 */
#include "game/campaign/screens/buttons/StageLeaderboardButtonViewController.h"

#include "game/player/IPlayerCacheReader.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/base/text/Text.h"

namespace critters {

StageLeaderboardButtonViewController::StageLeaderboardButtonViewController(ViewControllerContext& context)
	: BaseGameplayButtonViewController(context) {}

void StageLeaderboardButtonViewController::BindState() {
	// Runs at once with the present id and again on changes, so the button appears when an id
	// arrives later.
	disposables.Add(playerCache.serverIdBinder().BindAndInvoke(
		this, [this](const std::string& serverId) { view->SetVisible(!IsBlank(serverId)); }));
}

void StageLeaderboardButtonViewController::OnButtonPressed() { popupFactory.CreateStageLeaderboardPopup(); }

} // namespace critters
