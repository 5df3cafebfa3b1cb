#include "game/training/screens/tabs/SkillUpgradeView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridViewController.h"
#include "game/skills/screens/buttons/CharacterSkillButtonView.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void SkillUpgradeView::List(Members& m) {
	BaseUpgradeView::List(m);
	m("upgradeSkillText", upgradeSkillText)("showSkills", showSkills);
	m("activeSkillButtonViews", activeSkillButtonViews)("skillTooltip", skillTooltip);
}

void SkillUpgradeView::Setup(Critter critter, std::int64_t initialCost, const std::string& upgradeLabel) {
	BaseUpgradeView::Setup(std::move(critter), initialCost, upgradeLabel);
	for (std::int32_t slot = 0; slot < std::ssize(activeSkillButtonViews); ++slot) {
		const auto skill = showSkills ? SkillInSlot(*selectedCharacter, slot) : nullptr;
		CharacterSkillButtonView& button = *activeSkillButtonViews[slot];
		if (button.ShowSkill(skill.get())) button.onSelect().Bind(this, [this, slot] { skillSelected.Set(slot); });
	}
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
	skillTooltip->Present(SkillInSlot(*selectedCharacter, skillIndex), selectedCharacter, chosen->tooltipPosition(),
		SkillTooltip::WithIcon);
}

void SkillUpgradeView::DeselectSkills() {
	for (const auto& button : activeSkillButtonViews) button->SwitchSelectionMask(false);
	skillTooltip->Hide();
}

} // namespace critters
