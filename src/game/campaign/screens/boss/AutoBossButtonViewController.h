#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/boss/BossButtonViewController.h"

namespace critters {

// The boss button for AutoBossDefaultGameFlowController, which starts boss fights by itself. It is shown only after a
// lost boss fight, to start the next one.
class AutoBossButtonViewController final : public BossButtonViewController {
public:
	using BossButtonViewController::BossButtonViewController;

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnBattleSetup(BattleType battleType) override;
	void CheckProgress() override;
	void ChallengeBoss() override;
	void OnStageChanged();

	bool autoChallengeBoss = true;
};

} // namespace critters
