#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/ui/popups/PopupFactory.h"

// Points at the boss button when the boss of one stage can be called. A wild critter goes first: the hand leaves for
// its battle and comes back with the next wave. The queue moves on when the boss fight starts, and the tutorial is
// complete when the boss is beaten.
class BaseBossPromptTutorialController : public BaseTutorialController {
public:
	using BaseTutorialController::BaseTutorialController;

	bool isFtueTutorial() const override { return true; }
	bool IsDone() override;
	void Prepare() override;

protected:
	Task<> Script(std::int8_t step) override;
	virtual AreaIndex targetStage() const = 0;
	virtual Task<> OnBeforePrompt();

private:
	void ShowPrompt();
	void HidePrompt();
	void OnBattleSetup(BattleType type);
	void OnBattleStart(BattleType type);

	PopupFactory::Popup prompt;
	bool promptShown = false;
	bool promptCompleted = false;
};
