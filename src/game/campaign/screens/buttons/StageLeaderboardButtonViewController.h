#pragma once

#include "game/campaign/screens/buttons/BaseGameplayButtonView.h"
#include "game/campaign/screens/buttons/BaseGameplayButtonViewController.h"

namespace critters {

class IPlayerCacheReader;

// Opens the stage leaderboard. Shown only if the player belongs to one of its servers.
class StageLeaderboardButtonViewController final : public BaseGameplayButtonViewController<StageLeaderboardButtonView> {
public:
	explicit StageLeaderboardButtonViewController(ViewControllerContext& context);

private:
	void BindState() override;
	void OnButtonPressed() override;

	IPlayerCacheReader& playerCache = Inject();
};

} // namespace critters
