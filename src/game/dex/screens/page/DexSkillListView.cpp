/*
 * Lays out skill buttons in groups, reusing buttons, groups and dividers from earlier calls. Each
 * setup hides everything first and then turns on what the new skills need, so leftovers of a
 * longer list stay hidden. A tap on an unlocked button is passed on with its skill and the tooltip
 * position.
 */
#include "game/dex/screens/page/DexSkillListView.h"

#include "game/skills/screens/buttons/CharacterSkillButtonView.h"
#include "game/ui/widgets/Copies.h"
#include "game/ui/widgets/Visibility.h"

namespace critters {

void DexSkillListView::List(Members& m) {
	m("buttonTemplate", buttonTemplate)("groupSample", groupSample)("dividerSample", dividerSample);
}

void DexSkillListView::SetupSkillButtons(const std::vector<DexSkillData>& skills, bool isDiscovered) {
	object().SetActive(!skills.empty());
	SwitchMany(groups, false);
	SwitchMany(dividers, false);
	for (const auto& button : buttons) button->object().SetActive(false);

	std::size_t groupIndex = 0;
	for (std::size_t i = 0; i < skills.size(); ++i) {
		// Only neighbours are compared: the pools Role, Role, Trait give the group indices 0, 0,
		// 1.
		if (i > 0 && skills[i].skillPool != skills[i - 1].skillPool) ++groupIndex;
		Object& group = GroupAt(groupIndex);
		if (i == buttons.size())
			buttons.emplace_back(buttonTemplate.Instantiate(&group).Find<CharacterSkillButtonView>());
		Object& button = buttons[i]->object();
		// A reused button may sit in another group from last time. Moving it to the end keeps the
		// order of the skills.
		button.SetParent(&group, false);
		button.SetLast();
		button.SetActive(true);
		SetupButton(*buttons[i], skills[i], isDiscovered);
	}
}

Object& DexSkillListView::GroupAt(std::size_t index) {
	// Indices rise by at most one per skill, so a single new group is enough.
	if (index == groups.size()) {
		if (index > 0) dividers.emplace_back(&AddCopy(*dividerSample, object()));
		groups.emplace_back(&AddCopy(*groupSample, object()));
	}
	if (index > 0) dividers[index - 1]->SetActive(true);
	groups[index]->SetActive(true);
	return *groups[index];
}

void DexSkillListView::SetupButton(CharacterSkillButtonView& button, const DexSkillData& skill, bool isDiscovered) {
	button.ResetLayout();
	// Otherwise a reused button would also report the skill it showed before.
	button.ClearSelectionHandlers();
	button.SetIconProvider(skill.iconProvider);
	button.SetPassive(skill.isPassive());
	if (!isDiscovered) return button.SetLockedLayout(0);

	button.SetEnabledLayout(skill.rank);
	button.onSelect().Bind(this, [this, &button, skill] { skillClicked.Set({skill, button.tooltipPosition()}); });
}

} // namespace critters
