/*
 * Shows the selected stage and folds a list of all stages in and out. Setup stores the stages, but
 * rows are filled only once the list has been opened, and later calls refresh them. The button,
 * the closing area and the choice of a row all go through SwitchDropdownState, which keeps the
 * open flag and the motion together.
 */
#include "game/maps/screens/pickers/StageDropdownView.h"

#include "game/maps/screens/FillCells.h"
#include "velmora/engine/motion/Motions.h"

namespace critters {

namespace {

constexpr double FoldTime = 0.2; // seconds
constexpr float HalfTurn = 180;

} // namespace

void StageDropdownView::List(Members& m) {
	m("stageText", stageText)("dropdownButton", dropdownButton)("cellTemplate", cellTemplate);
	m("cellParent", cellParent)("dropdownParent", dropdownParent)("dropdownArrow", dropdownArrow);
	m("closeAreaButton", closeAreaButton);
}

void StageDropdownView::OnCreated() {
	dropdownButton->clicked().Bind(this, &StageDropdownView::SwitchDropdownState);
	closeAreaButton->clicked().Bind(this, &StageDropdownView::SwitchDropdownState);
	// Needed because a row can still be pressed while the list is closing.
	onStageSelected.Bind(this, [this](std::int32_t) {
		if (isDropdownOpen) SwitchDropdownState();
	});
}

void StageDropdownView::Setup(std::vector<StageCellData> cellData) {
	stages = std::move(cellData);
	for (std::int32_t i = 0; i < std::ssize(stages); ++i) {
		// Without a selected stage the old text stays.
		if (stages[i].isSelected) stageText->SetText(StageDropdownViewCell::StageText(i));
	}
	// Rows that do not exist yet are left to the first opening. An open list is filled at once,
	// even if it had no rows before.
	if (isDropdownOpen || !cells.empty()) FillRows();
}

void StageDropdownView::FillRows() {
	FillCells(cells, stages, cellTemplate, *cellParent, [this](StageDropdownViewCell& cell, std::int32_t position) {
		// The position is captured by value, so each row reports its own index.
		cell.onCellPressed().Bind(this, [this, position] { onStageSelected.Trigger(position); });
	});
}

void StageDropdownView::SwitchDropdownState() {
	isDropdownOpen = !isDropdownOpen;
	if (isDropdownOpen && cells.empty()) FillRows();
	closeAreaButton->SetActive(isDropdownOpen);
	// Stops an unfinished fold, which would otherwise compete with the new one for the same scale
	// and angle.
	dropdownMotion.Kill();
	const Tween fold = ScaleTo(*dropdownParent, Vector3(1, isDropdownOpen ? 1 : 0, 1), FoldTime)
						   .SetEasing(isDropdownOpen ? Easing::OutBack : Easing::InBack);
	const Tween turn = TurnTo(*dropdownArrow, {0, 0, isDropdownOpen ? HalfTurn : 0}, FoldTime)
						   .SetEasing(Easing::OutBack);
	// Join runs the turn of the arrow alongside the fold, so both take 0.2 seconds together.
	dropdownMotion = Sequence().Append(fold).Join(turn);
}

} // namespace critters
