#include "game/battle/screens/hud/BossHpBarView.h"

#include "game/critters/CharacterStat.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/logging/AppLogger.h"
#include "game/skills/screens/buttons/CharacterSkillButtonView.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/math/Share.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Camera.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/scene/Template.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void BossHpBarView::List(Members& m) {
	HealthBar::List(m);
	m("bossName", bossName)("hpText", hpText)("hpThreshold", hpThreshold);
	m("activeSkillTemplate", activeSkillTemplate)("passiveSkillTemplate", passiveSkillTemplate);
	m("skillViewContainer", skillViewContainer)("skillTooltip", skillTooltip)(
		"armorPointsContainer", armorPointsContainer);
}

void BossHpBarView::OnCreated() {
	HealthBar::OnCreated();
	skillTooltip->Hide();
	armorPointsContainer->SetActive(false);
}

void BossHpBarView::Setup(
	Camera*, bool isAlly, std::shared_ptr<NewCharacterHandler> critter, Object* bodyCenter, float yPosition) {
	boss = critter;
	CleanHpThreshold();
	HealthBar::Setup(nullptr, isAlly, std::move(critter), bodyCenter, yPosition);
}

void BossHpBarView::SetName(std::string_view name) {
	bossName->SetText(name);
	hpThreshold->SetFillAmount(1);
}

float BossHpBarView::ShareOfMaxHealth(float health) const {
	return Share(health, boss->GetCharacterBattleStat(CharacterStat::HP));
}

void BossHpBarView::OnHealthChanged() {
	HealthBar::OnHealthChanged();
	const float health = std::max(currentHealth, 0.0f);
	hpText->SetText(Format(Culture::Player, "{0:N0}", health));
	if (!hpThresholdFillAmount) return;
	const float share = ShareOfMaxHealth(health);
	// Stops the base class's animation, which would overwrite the fill set here.
	Tweens::Kill(barImage);
	hpThreshold->SetFillAmount(share);
	barImage->SetFillAmount(std::min(*hpThresholdFillAmount, share));
}

void BossHpBarView::SetupHpThreshold(float currentHp, float targetHp) {
	const float health = std::max(currentHp, 0.0f);
	hpThresholdFillAmount = ShareOfMaxHealth(health - std::max(targetHp, 0.0f));
	Tweens::Kill(barImage);
	Show(hpThreshold, true);
	hpThreshold->SetFillAmount(ShareOfMaxHealth(health));
	barImage->SetFillAmount(*hpThresholdFillAmount);
}

void BossHpBarView::CleanHpThreshold() {
	Show(hpThreshold, false);
	if (!std::exchange(hpThresholdFillAmount, std::nullopt)) return;
	OnHealthChanged();
	barImage->SetFillAmount(ShareOfMaxHealth(currentHealth));
}

CharacterSkillButtonView& BossHpBarView::GetSkillView(std::uint8_t skillRank, bool passive) {
	SkillViews& kind = passive ? passiveSkills : activeSkills;
	if (kind.used == kind.views.size()) {
		const TemplateRef& source = passive ? passiveSkillTemplate : activeSkillTemplate;
		kind.views.emplace_back(source.Instantiate(skillViewContainer.get()).Find<CharacterSkillButtonView>());
	}
	CharacterSkillButtonView& skillView = *kind.views[kind.used++];
	skillView.ResetLayout();
	skillView.object().SetActive(true);
	skillView.object().SetLast();
	skillView.SetEnabledLayout(skillRank, false);
	skillView.SetPassive(passive);
	skillView.SwitchSelectionMask(false);
	return skillView;
}

void BossHpBarView::DisableSkillViews() {
	skillTooltip->Hide();
	for (SkillViews* kind : {&activeSkills, &passiveSkills}) {
		kind->used = 0;
		for (const Ref<CharacterSkillButtonView>& skillView : kind->views) {
			skillView->ClearSelectionHandlers();
			skillView->object().SetActive(false);
		}
	}
}

void BossHpBarView::SetupArmorPoints(const Template& marker, int count) {
	if (std::exchange(armorPointsSetup, true)) return;
	armorPointsContainer->SetActive(true);
	for (int i = 0; i < count; ++i) {
		instancedArmorPoints.emplace_back(&marker.Instantiate(armorPointsContainer.get()));
		instancedArmorPoints.back()->SetActive(true);
	}
}

void BossHpBarView::RemoveArmorPoints(int armorPoints) {
	AppLogger::Debug(Format("[Boss] Removing {0} armor points from boss view", armorPoints));
	for (; armorPoints > 0 && !instancedArmorPoints.empty(); --armorPoints) {
		instancedArmorPoints.back()->SetActive(false);
		instancedArmorPoints.pop_back();
	}
}

} // namespace critters
