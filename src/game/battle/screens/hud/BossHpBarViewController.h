#pragma once

#include "game/battle/screens/hud/BossHpBarView.h"
#include "game/ui/controllers/ViewController.h"

class CharacterSkillButtonView;
class CharacterWalk;
class HealthBar;
class IGameFlowController;
class IGameplayReader;
class NewCharacterHandler;
class NewSkillHandler;
class StatusConditionManager;

// Shows the boss's health bar from the moment a boss is placed, with its name and its skills, each of which opens a
// tooltip. The health itself is driven by the battle scene, which is handed the bar.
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
	Ref<CharacterSkillButtonView> selectedSkillView; // whose tooltip is open
};
