#pragma once

#include "game/training/screens/tabs/BaseUpgradeView.h"

class CharacterSkillButtonView;
class SkillTooltip;

// The panel of the skill tab: the critter's skills, each of which can be explained.
class SkillUpgradeView final : public BaseUpgradeView {
public:
	// With the index of a skill that the critter has bought.
	IEventBinder<std::int32_t>& onSkillSelected() { return skillSelected; }

	void Setup(Critter critter, std::int64_t initialCost, const std::string& upgradeLabel) override;
	// Opens one slot for each rank that the skills can still gain.
	void SetupSkillUpgrade(std::int32_t upgradableSkillLevels);
	// Marks the skill and shows its tooltip.
	void SelectSkill(std::int32_t skillIndex);
	void DeselectSkills();

	void List(Members& m) override;

private:
	Ref<Label> upgradeSkillText;
	bool showSkills = true;
	std::vector<Ref<CharacterSkillButtonView>> activeSkillButtonViews; // by slot; passive skills stand among them
	Ref<SkillTooltip> skillTooltip;
	BindableEvent<std::int32_t> skillSelected{true};
};
