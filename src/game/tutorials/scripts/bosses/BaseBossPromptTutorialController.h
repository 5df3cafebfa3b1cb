#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/ui/popups/PopupFactory.h"

namespace critters {

// Points at the boss button when the boss of a certain stage is available. If a capture comes first, the hand is hidden
// and returns with the next wave. Its turn in the queue ends when the boss fight begins, which holds the queue itself;
// it is complete when the boss is defeated.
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
	Task<> ShowPromptAgain();
	void HidePrompt();
	void OnBattleSetup(BattleType type);
	void OnBattleStart(BattleType type);

	PopupFactory::Popup prompt;
	bool promptShown = false;
	bool promptCompleted = false;
};

} // namespace critters
