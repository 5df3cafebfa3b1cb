#include "game/skills/screens/tab/SkillDetailsPanel.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/RarityTag.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/tooltips/PositionalTargetsView.h"
#include "game/skills/screens/tooltips/SkillCooldownText.h"
#include "game/skills/screens/tooltips/SkillUnlockTooltip.h"
#include "game/ui/tooltips/DescriptionTooltipView.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void SkillDetailsPanel::List(Members& m) {
	m("simpleLayout", simpleLayout)("selectionArrow", selectionArrow)("skillInfoGroup", skillInfoGroup);
	m("skillName", skillName)("skillDescription", skillDescription)("skillType", skillType);
	m("skillRarityName", skillRarityName)("skillLevel", skillLevel);
	m("skillRangeGroup", skillRangeGroup)("skillRangeLabel", skillRangeLabel);
	m("skillCooldownGroup", skillCooldownGroup)("skillCooldownValueLabel", skillCooldownValueLabel);
	m("targetTypeLabel", targetTypeLabel);
	m("positionalTargets", positionalTargets)("descriptionTooltip", descriptionTooltip);
	m("skillUnlockGroup", skillUnlockGroup)("skillUnlockText", skillUnlockText)("skillUnlockButton", skillUnlockButton);
	m("skillLockedText", skillLockedText);
}

void SkillDetailsPanel::OnCreated() { descriptionTooltip->Setup(skillDescription); }

void SkillDetailsPanel::Present(
	const SkillOffer& offer, const Critter& critter, const std::shared_ptr<NewSkillHandler>& skill) {
	if (skill->state() == SkillInstanceState::Undefined) throw ArgumentException("The skill's state is out of range");
	reader.Update(skill, critter);
	HideSkillInfo();
	if (skill->availableForPurchase()) PresentSkillPurchase(offer.cost, *critter);
	skillLockedText->object().SetActive(skill->state() == SkillInstanceState::Locked);
	Localizer::ApplyLocalization(skillLockedText, "skill_locked_text", offer.level);
	if (skill->isPurchased()) PresentSkillInformation(*skill, *critter);
}

void SkillDetailsPanel::PointAt(const Object& button) {
	Transform& arrow = selectionArrow->transform();
	arrow.SetWorldPosition({button.transform().worldPosition().x, arrow.worldPosition().y, 0});
}

void SkillDetailsPanel::HideSkillInfo() {
	HideTooltip();
	skillInfoGroup->SetActive(false);
	skillUnlockGroup->SetActive(false);
	skillLockedText->object().SetActive(false);
}

void SkillDetailsPanel::HideTooltip() { descriptionTooltip->HideTooltip(); }

void SkillDetailsPanel::PresentSkillPurchase(std::int64_t cost, const NewCharacterHandler& critter) {
	skillUnlockGroup->SetActive(true);
	skillUnlockButton->SetInteractable(true);
	Localizer::ApplyLocalization(skillUnlockText, "unlock_skill_text", critter.name());
	ShowSkillPrice(*skillUnlockButton, cost);
}

void SkillDetailsPanel::PresentSkillInformation(const NewSkillHandler& skill, const NewCharacterHandler& critter) {
	const CharacterSkillInformation& information = skill.information();
	skillInfoGroup->SetActive(true);
	Localizer::ApplyLocalization(skillName, information.Name());
	skillDescription->SetText(reader.ProcessTags(information.LocalizedDescriptionString()));
	Localizer::ApplyLocalization(skillType, information.isPassive() ? "passive_key" : "active_key");
	if (simpleLayout) return;

	skillRarityName->Show(information.rarity);
	Localizer::ApplyLocalization(skillLevel, "small_level_label", skill.skillRank() + 1);
	skillRangeGroup->SetActive(!information.isPassive());
	skillRangeLabel->SetText(information.LocalizedRange());
	const std::string targetKey = ToLocalizationKey(information.target);
	targetTypeLabel->SetText(targetKey.empty() ? "" : Localizer::Localize(targetKey).text());
	positionalTargets->Show(information);
	const float cooldown = EffectiveCooldown(skill, critter);
	skillCooldownGroup->SetActive(cooldown > 0);
	Localizer::ApplyLocalization(skillCooldownValueLabel, "cooldown_value", CooldownNumber(cooldown));
}

void SkillDetailsPanel::OnPointerClick(const Pointer& pointer) {
	if (skillInfoGroup->isActive()) descriptionTooltip->HandlePointerClickWithSkill(pointer, reader);
}

} // namespace critters
