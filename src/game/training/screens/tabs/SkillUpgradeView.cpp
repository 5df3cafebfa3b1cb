#include "game/training/screens/tabs/SkillUpgradeView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridViewController.h"
#include "game/skills/screens/buttons/CharacterSkillButtonView.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "platform/localization/Localizer.h"

using Velmora::Localizer;

void SkillUpgradeView::List(Members& m) {
	BaseUpgradeView::List(m);
	m("upgradeSkillText", upgradeSkillText)("showSkills", showSkills);
	m("activeSkillButtonViews", activeSkillButtonViews)("skillTooltip", skillTooltip);
}

void SkillUpgradeView::Setup(Critter critter, std::int64_t initialCost, const std::string& upgradeLabel) {
	BaseUpgradeView::Setup(std::move(critter), initialCost, upgradeLabel);
	for (std::size_t index = 0; index < activeSkillButtonViews.size(); ++index) SetupSkill(index);
}

void SkillUpgradeView::SetupSkill(std::size_t index) {
	const auto slot = static_cast<std::int32_t>(index);
	const auto skill = showSkills ? SkillInSlot(*selectedCharacter, slot) : nullptr;
	CharacterSkillButtonView& button = *activeSkillButtonViews[index];
	button.ResetLayout();
	button.ClearSelectionHandlers();
	button.object().SetActive(skill != nullptr);
	if (!skill) return;
	button.SetIconProvider(skill->iconProvider());
	if (!skill->isPurchased()) return button.SetLockedLayout(skill->levelToUnlock());
	button.SetPassive(skill->information().isPassive());
	button.SetEnabledLayout(skill->skillRank());
	button.onSelect().Bind(this, [this, slot] { skillSelected.Set(slot); });
}

void SkillUpgradeView::SetupSkillUpgrade(std::int32_t upgradableSkillLevels) {
	const bool canLearn = upgradableSkillLevels > 0;
	slots->OpenFirst(static_cast<std::size_t>(upgradableSkillLevels));
	upgradeButton->SetActive(canLearn);
	if (canLearn)
		Localizer::ApplyLocalization(upgradeSkillText, "skill_upgrade_text", selectedCharacter->name());
	else
		Localizer::ApplyLocalization(upgradeSkillText, "skill_upgrade_unavailable_text");
}

void SkillUpgradeView::SelectSkill(std::int32_t skillIndex) {
	const auto& chosen = activeSkillButtonViews.at(static_cast<std::size_t>(skillIndex));
	for (const auto& button : activeSkillButtonViews) button->SwitchSelectionMask(button == chosen);
	const Rect area = chosen->object().transform().rectangle()->screenArea();
	skillTooltip->Present(SkillInSlot(*selectedCharacter, skillIndex), selectedCharacter, {area.middle().x, area.top()},
		SkillTooltip::WithIcon);
}

void SkillUpgradeView::DeselectSkills() {
	for (const auto& button : activeSkillButtonViews) button->SwitchSelectionMask(false);
	skillTooltip->Hide();
}
