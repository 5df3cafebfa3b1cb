/*
 * Offers the difficulties by their localized names and passes on the index of the chosen one.
 * Setup stores the highest available index, and each press of the dropdown uses it to lock the
 * entries above.
 */
#include "game/maps/screens/pickers/DifficultyDropdownView.h"

#include "velmora/engine/scene/Object.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Toggle.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

void DifficultyDropdownView::OnCreated() {
	dropdown->changed().Bind(this, [this](int difficulty) { onDropdownChange.Trigger(difficulty); });
	dropdown->pressed().Bind(this, &DifficultyDropdownView::OnClick);
}

void DifficultyDropdownView::Setup(
	std::int32_t currentDifficulty, const Difficulties& difficulties, std::int32_t maxAvailable) {
	maxDifficultyAvailable = maxAvailable;
	std::vector<std::string> names;
	for (const auto& difficulty : difficulties) names.push_back(Localizer::Localize(difficulty->name).text());
	dropdown->SetOptions(std::move(names));
	// Returns before a choice is made, as an empty list has no entry to choose.
	if (difficulties.empty()) return object().SetActive(false);
	dropdown->ChooseSilently(currentDifficulty);
}

void DifficultyDropdownView::OnClick() {
	const auto& items = dropdown->items();
	// With a maximum of 1 and four entries, entries 2 and 3 are locked.
	for (std::int32_t i = maxDifficultyAvailable + 1; i < std::ssize(items); ++i) {
		items[i]->SetInteractable(false);
		items[i]->object().FindInChildren<Label>()->SetTint(lockedColor);
	}
}

} // namespace critters
