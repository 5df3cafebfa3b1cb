/*
 * Fills three groups of cells from one LevelListData: levels, equipment sets and single items.
 * Presses of level and set cells are passed on through the view's own signals, so a listener binds
 * once to the view and not to each cell.
 */
#include "game/maps/screens/levels/LevelListView.h"

#include "game/maps/screens/FillCells.h"
#include "game/ui/lists/ScrollWatch.h"

namespace critters {

void LevelListView::List(Members& m) {
	m("banner", banner)("bannerLabel", bannerLabel)("setDropsContainer", setDropsContainer);
	m("itemDropsContainer", itemDropsContainer)("levelListContainer", levelListContainer);
	m("levelCellTemplate", levelCellTemplate)("setDropTemplate", setDropTemplate)("itemCellTemplate", itemCellTemplate);
	m("equipmentSlotWarningTooltip", equipmentSlotWarningTooltip)("setsScrollRect", setsScrollRect);
}

void LevelListView::Setup(const LevelListData& data) {
	bannerLabel->SetText(data.bannerText);
	FillCells(levelCells, data.levelCellData, levelCellTemplate, *levelListContainer, [this](LevelCellView& cell, int) {
		cell.onPress().Bind(this, [this](const Ref<LevelCellView>& level) { onLevelSelected.Trigger(level); });
	});
	// The signal carries the pressed cell, and its data() tells the listener which set is meant.
	FillCells(setDropCells, data.setDrops, setDropTemplate, *setDropsContainer, [this](SetDropCell& cell, int) {
		cell.onPress().Bind(this, [this](const Ref<SetDropCell>& set) { onSetDropSelected.Trigger(set); });
	});
	// Items get an empty callback, as this view does not react to presses on them.
	FillCells(itemCells, data.itemDrops, itemCellTemplate, *itemDropsContainer, [](AdvancedImageCell&, int) {});
}

// Scrolling is polled here once per frame.
void LevelListView::OnUpdate() {
	if (WatchScroll(*setsScrollRect)) onSetScroll.Trigger();
}

} // namespace critters
