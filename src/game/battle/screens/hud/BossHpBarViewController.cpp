#include "game/battle/screens/hud/BossHpBarViewController.h"

#include "game/battle/bosses/BossWalk.h"
#include "game/battle/feedback/HealthBar.h"
#include "game/battle/feedback/StatusConditionManager.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/flows/IGameFlowController.h"
#include "game/battle/screens/BossName.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/events/BossBattleEvents.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/buttons/CharacterSkillButtonView.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

namespace {
constexpr float TooltipDrop = 20;
}

BossHpBarViewController::BossHpBarViewController(
	std::shared_ptr<IGameFlowController> gameFlowController, ViewControllerContext& context)
	: ViewController(context), gameFlowController(std::move(gameFlowController)) {}

Task<> BossHpBarViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(gameplayCache.onGameplayResetBinder().BindAndInvoke(this, &BossHpBarViewController::Reset));
	disposables.Add(gameplayCache.onBattleStartBinder().Bind(this, [this](BattleType battleType) {
		if (battleType != BattleType::Boss) Disable();
	}));
	disposables.Add(gameFlowController->onEnemySpawned().Bind(this, &BossHpBarViewController::OnCharacterInstantiated));
	disposables.Add(BossBattleEvents::onBossArmorPointsSetup.Bind(
		this, [this](const BossArmor& armor) { view->SetupArmorPoints(*armor.visual, armor.points); }));
	disposables.Add(BossBattleEvents::onBossArmorPointRemoved.Bind(view.get(), &BossHpBarView::RemoveArmorPoints));
	disposables.Add(view->skillTooltip->onClose().Bind(this, &BossHpBarViewController::DeselectSkill));
	view->InjectIconProviders(statusConditionManager.statsIcons(), statusConditionManager.effectsIcons());
	co_return;
}

void BossHpBarViewController::Reset() {
	DeselectSkill();
	view->ResetBar();
	view->DisableSkillViews();
	Disable();
}

void BossHpBarViewController::OnCharacterInstantiated(const Ref<CharacterWalk>& fighter) {
	if (!fighter || !fighter->boss()) return;
	view->SetName(BossName(*fighter->characterHandler()));
	if (auto* dungeonBoss = dynamic_cast<BossWalk*>(fighter.get())) {
		// The bindings end when the boss is destroyed.
		dungeonBoss->onSetupHpThreshold.Bind(view.get(), [bar = view.get()](const HpThreshold& threshold) {
			bar->SetupHpThreshold(threshold.currentHp, threshold.targetHp);
		});
		dungeonBoss->onCleanHpThreshold.Bind(view.get(), &BossHpBarView::CleanHpThreshold);
	}
	SetupSkills(*fighter);
	Enable();
}

void BossHpBarViewController::SetupSkills(const CharacterWalk& boss) {
	// There was no Reset if the last boss fight was won.
	DeselectSkill();
	view->DisableSkillViews();
	std::vector<std::shared_ptr<NewSkillHandler>> skills;
	boss.AggregateAllSkills(skills);
	std::ranges::stable_partition(skills, [](const auto& skill) { return skill->information().isPassive(); });
	for (const auto& skill : skills) {
		CharacterSkillButtonView& skillView = view->GetSkillView(skill->skillRank(), skill->information().isPassive());
		skillView.SetIconProvider(skill->iconProvider());
		skillView.TrackCooldown(skill);
		skillView.onSelect().Bind(this,
			[this, critter = boss.characterHandler(), &skillView, skill] { SelectSkill(critter, skillView, skill); });
	}
}

void BossHpBarViewController::SelectSkill(const std::shared_ptr<NewCharacterHandler>& boss,
	CharacterSkillButtonView& skillView, const std::shared_ptr<NewSkillHandler>& skill) {
	const bool wasSelected = selectedSkillView.get() == &skillView;
	DeselectSkill();
	if (wasSelected) return;
	skillView.SwitchSelectionMask(true);
	const Vector3 position = skillView.object().transform().worldPosition();
	view->skillTooltip->Present(skill, boss, {position.x, position.y - TooltipDrop}, SkillTooltip::WithIcon);
	selectedSkillView = &skillView;
}

void BossHpBarViewController::DeselectSkill() {
	const Ref<CharacterSkillButtonView> selected = std::exchange(selectedSkillView, nullptr);
	if (!selected) return;
	selected->SwitchSelectionMask(false);
	view->skillTooltip->Hide();
}

} // namespace critters
