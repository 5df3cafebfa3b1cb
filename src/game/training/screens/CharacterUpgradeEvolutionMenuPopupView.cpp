/*
 * Switches a popup between selecting a critter and the panels for upgrading it. SwitchTo opens an
 * upgrade tab by updating its tip, button and background, then its panel, and finally the panel's
 * text. SwitchToCharacterSelection hides the panels, opens the slots and clears the presented
 * critter. Both go through ShowPanel, which cleans the slots that the whole popup shares. What
 * belongs to a tab is looked up in the tabs list, and presses on slots are passed on as an event
 * with the slot's index.
 */
#include "game/training/screens/CharacterUpgradeEvolutionMenuPopupView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/RankStars.h"
#include "game/training/screens/tabs/LevelUpgradeView.h"
#include "game/training/screens/tabs/RankEvolutionView.h"
#include "game/training/screens/tabs/SkillUpgradeView.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/Visibility.h"
#include "velmora/platform/localization/Localizer.h"

#include <algorithm>

namespace critters {

void CharacterUpgradeEvolutionMenuPopupView::Tab::List(Members& m) {
	m("tab", tab)("button", button)("panel", panel)("tipKey", tipKey);
}

void CharacterUpgradeEvolutionMenuPopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	// The names are the keys under which the members are bound, so renaming one also affects the
	// data that refers to it.
	m("characterGridView", characterGridView)("consumableCellPrefab", consumableCellPrefab)("tabs", tabs)(
		"slots", slots);
	m("rankEvolutionView", rankEvolutionView)("levelUpgradeView", levelUpgradeView)(
		"skillUpgradeView", skillUpgradeView);
	m("upgradeButton", upgradeButton)("closeButton", closeButton)("filterButton", filterButton)(
		"filterName", filterName);
	m("unselectButton", unselectButton)("informationButton", informationButton)("backgroundImage", backgroundImage);
	m("missingCharacterPanel", missingCharacterPanel)("selectedCharacterPanel", selectedCharacterPanel);
	m("characterImage", characterImage)("characterName", characterName)("characterLevel", characterLevel);
	m("rankStars", rankStars)("tipText", tipText)("characterSelectionComponents", characterSelectionComponents);
}

void CharacterUpgradeEvolutionMenuPopupView::OnCreated() {
	BaseAnimatedPopupView::OnCreated();
	// The index is captured by value, so each button keeps reporting its own slot after the loop
	// has ended. Slots added later would not be bound.
	for (std::size_t slot = 0; slot < slots->slots.size(); ++slot)
		slots->slots[slot]->slotButton->clicked().Bind(this, [this, slot] { slotPressed.Set(slot); });
}

const CharacterUpgradeEvolutionMenuPopupView::Tab& CharacterUpgradeEvolutionMenuPopupView::PartsOf(
	UpgradeTab tab) const {
	const auto parts = std::ranges::find(tabs, tab, &Tab::tab);
	// A tab without an entry in the list is an error, so SwitchTo and ShowTip must not be called
	// with one.
	if (parts == tabs.end()) throw ArgumentException("The upgrade tab is out of range");
	return *parts;
}

void CharacterUpgradeEvolutionMenuPopupView::ShowTip(UpgradeTab tab) {
	informationButton->SetActive(tab == UpgradeTab::Rank);
	// The background belongs to the panel, so every listed tab needs a panel even before it is
	// shown.
	backgroundImage->SetSprite(PartsOf(tab).panel->bgSprite);
	for (const Tab& each : tabs) each.button->SetSelected(each.tab == tab);
	Localizer::ApplyLocalization(tipText, PartsOf(tab).tipKey);
}

void CharacterUpgradeEvolutionMenuPopupView::ShowPanel(UpgradeTab tab) {
	// Cleaning comes first, so a caller that wants open slots has to open them after this method,
	// as SwitchToCharacterSelection does.
	slots->Clean();
	// Undefined stands for the selection of a critter. No entry is looked up for it, and it
	// matches no panel as long as the list has no entry with that value.
	SwitchMany(characterSelectionComponents, tab == UpgradeTab::Undefined);
	for (const Tab& each : tabs) each.panel->object().SetActive(each.tab == tab);
}

void CharacterUpgradeEvolutionMenuPopupView::SwitchTo(UpgradeTab tab) {
	ShowTip(tab);
	ShowPanel(tab);
	// Runs last, when the panel's object has already been activated.
	PartsOf(tab).panel->ShowText();
}

void CharacterUpgradeEvolutionMenuPopupView::SwitchToCharacterSelection() {
	ShowPanel(UpgradeTab::Undefined);
	// The count is the total number of slots, so the selection is not limited to some of them.
	slots->OpenFirst(slots->slots.size());
	// SwitchTo does not touch this button, so it has to be activated separately after the
	// selection.
	upgradeButton->SetActive(false);
	PresentCharacter(nullptr);
}

// Null is a valid argument and means that no critter is selected.
void CharacterUpgradeEvolutionMenuPopupView::PresentCharacter(const std::shared_ptr<NewCharacterHandler>& critter) {
	missingCharacterPanel->SetActive(!critter);
	selectedCharacterPanel->SetActive(critter != nullptr);
	characterImage->SetProvider(critter);
	if (!critter) {
		// Without a critter no tab may keep a notification. With one, the notifications are left
		// as they are and must be set elsewhere.
		for (const Tab& each : tabs) each.button->HasNotifications(false);
		return;
	}
	characterName->SetText(critter->name());
	// Levels count from 0, so level 0 is shown as 1.
	Localizer::ApplyLocalization(characterLevel, "small_level_label", critter->level() + 1);
	rankStars->Show(critter->rank());
}

void CharacterUpgradeEvolutionMenuPopupView::SetFilter(OrderingMode orderingMode) {
	Localizer::ApplyLocalization(filterName, ToFilterNameKey(orderingMode));
}

} // namespace critters
