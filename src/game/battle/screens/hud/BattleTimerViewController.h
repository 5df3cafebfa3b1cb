#pragma once

#include "game/battle/screens/hud/BattleTimerView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class IGameplayReader;

// Shows the total time of the battles in a dungeon run.
class BattleTimerViewController final : public ViewController<BattleTimerView> {
public:
	explicit BattleTimerViewController(ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;

	IGameplayReader& gameplayCache = Inject();
};

} // namespace critters
