/*
 * Fills one row of the level list from a copy of its data and reports presses of its button with
 * the row itself, so that a listener can read data() to learn which level was chosen.
 */
#include "game/maps/screens/levels/LevelCellView.h"

#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {
constexpr float LockedAlpha = 0.65f;
}

void LevelCellView::List(Members& m) {
	m("canvasGroup", canvasGroup)("mainCell", mainCell)("secondaryCell", secondaryCell);
	m("levelNameLabel", levelNameLabel)("levelCompletionTimeLabel", levelCompletionTimeLabel);
	m("levelCompletionTimeContainer", levelCompletionTimeContainer)("lockIcon", lockIcon)("button", button);
}

void LevelCellView::OnCreated() {
	button->clicked().Bind(this, [this] { pressed.Set(this); });
}

void LevelCellView::Setup(const LevelCellData& cellData) {
	data_ = cellData;
	mainCell->Setup(data_.mainSubImageCellData);
	secondaryCell->Setup(data_.secondSubImageCellData);
	levelNameLabel->SetText(data_.levelName);
	// Without a time the whole container is hidden, and the label inside keeps its old text.
	levelCompletionTimeContainer->SetActive(data_.levelCompletionTime.has_value());
	if (const auto& time = data_.levelCompletionTime) {
		Localizer::ApplyLocalization(levelCompletionTimeLabel, "best_level_completion_time",
			Format("{0:00}:{1:00}", time->minutes(), time->seconds()));
	}

	canvasGroup->SetAlpha(data_.isLocked ? LockedAlpha : 1);
	lockIcon->SetActive(data_.isLocked);
	// A locked row has no button, so it cannot be pressed. The text is still set below.
	button->SetActive(!data_.isLocked);
	// The value and its colour are used only together with an icon.
	if (data_.buttonIcon == UIButtonIcon::None) return button->SetText(data_.buttonLocalization);
	button->SetTextWithAmount(
		data_.buttonLocalization, data_.buttonIconValue, data_.buttonIcon, data_.buttonIconTextColor);
}

} // namespace critters
