#pragma once

#include "game/battle/screens/hud/BossHpBarView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class CharacterSkillButtonView;
class CharacterWalk;
class HealthBar;
class IGameFlowController;
class IGameplayReader;
class NewCharacterHandler;
class NewSkillHandler;
class StatusConditionManager;

// Shows the boss's health bar when a boss appears, with its name and its skills. A tap on a skill opens its tooltip.
// The battle scene gets the bar and updates the health.
class BossHpBarViewController final : public ViewController<BossHpBarView> {
public:
	BossHpBarViewController(std::shared_ptr<IGameFlowController> gameFlowController, ViewControllerContext& context);

	HealthBar* healthBarInstance() const { return view.get(); }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void Reset();
	void OnCharacterInstantiated(const Ref<CharacterWalk>& fighter);
	void SetupSkills(const CharacterWalk& boss);
	void SelectSkill(const std::shared_ptr<NewCharacterHandler>& boss, CharacterSkillButtonView& skillView,
		const std::shared_ptr<NewSkillHandler>& skill);
	void DeselectSkill();

	IGameplayReader& gameplayCache = Inject();
	const StatusConditionManager& statusConditionManager = Inject();
	const std::shared_ptr<IGameFlowController> gameFlowController;
	Ref<CharacterSkillButtonView> selectedSkillView; // the one whose tooltip is open
};

} // namespace critters
