/*
 * Fills one row of the stage dropdown: its label, its state, the range of equipment ranks and the
 * sets that drop there. The three flags of the data can overlap, so ShowState ranks them to show
 * at most one of the state layouts.
 */
#include "game/maps/screens/pickers/StageDropdownViewCell.h"

#include "game/maps/screens/FillCells.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {
constexpr float SetDropScale = 0.8f;
}

void StageDropdownViewCell::List(Members& m) {
	m("button", button)("stageText", stageText)("stageTextWhenLocked", stageTextWhenLocked);
	m("selectedLayout", selectedLayout)("completedLayout", completedLayout)("lockedLayout", lockedLayout);
	m("setDropTemplate", setDropTemplate)("setDropParent", setDropParent);
	m("equipmentRankRange", equipmentRankRange)("equipmentsLayout", equipmentsLayout)("bgImage", bgImage);
	m("bgLockedColor", bgLockedColor)("bgSelectedColor", bgSelectedColor)("bgCompletedColor", bgCompletedColor);
}

// Stages count from 0 in the data and from 1 on screen, so index 0 is shown with the number 1.
std::string StageDropdownViewCell::StageText(std::int32_t index) {
	return Format("{0} {1}", Localizer::Localize("stage_label"), index + 1);
}

void StageDropdownViewCell::Setup(const StageCellData& data) {
	stageText->SetText(StageText(data.stageNumber));
	stageTextWhenLocked->SetText(stageText->text());
	ShowState(data);
	equipmentsLayout->SetActive(!data.setDrops.empty());
	equipmentRankRange->SetText(data.equipmentRankRange);
	// The scale is set and not multiplied, so a reused cell does not shrink with each Setup.
	FillCells(setDropCells, data.setDrops, setDropTemplate, *setDropParent,
		[](SetDropCell& cell, std::int32_t) { cell.object().transform().SetScale(SetDropScale); });
}

void StageDropdownViewCell::ShowState(const StageCellData& data) {
	// Being selected or completed outweighs the lock, and such a row stays pressable.
	const bool locked = data.isLocked && !data.isSelected && !data.isCompleted;
	button->SetInteractable(!locked);
	stageText->object().SetActive(!locked);
	stageTextWhenLocked->object().SetActive(locked);
	bgImage->SetTint(data.isSelected ? bgSelectedColor : locked ? bgLockedColor : bgCompletedColor);
	selectedLayout->SetActive(data.isSelected);
	// A stage that is both completed and selected shows just the selected layout.
	completedLayout->SetActive(data.isCompleted && !data.isSelected);
	lockedLayout->SetActive(locked);
}

} // namespace critters
