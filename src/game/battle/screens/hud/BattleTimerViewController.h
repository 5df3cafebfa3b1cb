#pragma once

#include "game/battle/screens/hud/BattleTimerView.h"
#include "game/ui/controllers/ViewController.h"

class IGameplayReader;

// Shows how long the battles of a dungeon run have lasted.
class BattleTimerViewController final : public ViewController<BattleTimerView> {
public:
	explicit BattleTimerViewController(ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;

	IGameplayReader& gameplayCache = Inject();
};
