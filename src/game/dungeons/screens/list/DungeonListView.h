#pragma once

#include "game/dungeons/screens/list/DungeonLevelCellView.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "velmora/engine/ui/RowView.h"
#include "velmora/engine/ui/Scroller.h"

namespace critters {

// The last cell of the list, which announces more dungeons.
class ComingSoonCellView final : public RowView {};

// The dungeon screen: a list with a card for each dungeon.
class DungeonListView final : public BaseAnimatedPopupView {
public:
	Ref<Scroller> scroller;
	Ref<DungeonLevelCellView> dungeonCellTemplate;
	Ref<ComingSoonCellView> comingSoonCellTemplate;

	void List(Members& m) override {
		BaseAnimatedPopupView::List(m);
		m("scroller", scroller)("dungeonCellTemplate", dungeonCellTemplate);
		m("comingSoonCellTemplate", comingSoonCellTemplate);
	}
};

} // namespace critters
