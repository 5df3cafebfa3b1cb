#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/boss/BossButtonViewController.h"

// The boss button for a flow that challenges bosses by itself. It stays hidden while that challenge is armed, and
// offers another try after a lost boss fight.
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
