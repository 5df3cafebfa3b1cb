#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/boss/BossButtonView.h"
#include "game/campaign/screens/boss/IBossButtonViewController.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class IGameFlowController;
class IPlayerCacheReader;
class UiButton;

// Shows the boss button during normal waves once the player's progress in the highest stage is complete.
class BossButtonViewController : public ViewController<BossButtonView>, public IBossButtonViewController {
public:
	BossButtonViewController(std::shared_ptr<IGameFlowController> gameFlowController, ViewControllerContext& context);

	Ref<UiButton> bossButton() const override { return view->button; }
	void BlockBossButton() override { view->DisableButton(); }
	void UnlockBossButton() override { view->EnableButton(); }

protected:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	// The event bindings that derived classes need too.
	void BindToBattles();
	virtual void OnBattleSetup(BattleType battleType);
	virtual void CheckProgress();
	virtual void ChallengeBoss();

	IPlayerCacheReader& playerCache = Inject();
	IGameplayReader& gameplayCache = Inject();

private:
	void ReportBlockedPress();

	const std::shared_ptr<IGameFlowController> gameFlowController;
};

} // namespace critters
