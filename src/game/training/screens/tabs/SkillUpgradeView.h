#pragma once

#include "game/training/screens/tabs/BaseUpgradeView.h"

namespace critters {

class CharacterSkillButtonView;
class SkillTooltip;

// The panel of the skill tab: the critter's skills, with a tooltip for each.
class SkillUpgradeView final : public BaseUpgradeView {
public:
	Ref<SkillTooltip> skillTooltip;

	// Raised with the index of a skill that the critter has or can learn now.
	IEventBinder<std::int32_t>& onSkillSelected() { return skillSelected; }

	void Setup(Critter critter, std::int64_t initialCost, const std::string& upgradeLabel) override;
	// Makes one slot available for each rank that the skills can still gain.
	void SetupSkillUpgrade(std::int32_t upgradableSkillLevels);
	// Highlights the skill and shows its tooltip.
	void SelectSkill(std::int32_t skillIndex);
	void DeselectSkills();

	void List(Members& m) override;

private:
	Ref<Label> upgradeSkillText;
	bool showSkills = true;
	std::vector<Ref<CharacterSkillButtonView>> activeSkillButtonViews; // by skill slot, including passive skills
	BindableEvent<std::int32_t> skillSelected{true};
};

} // namespace critters
