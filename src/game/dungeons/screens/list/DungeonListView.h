#pragma once

#include "engine/ui/RowView.h"
#include "engine/ui/Scroller.h"
#include "game/dungeons/screens/list/DungeonLevelCellView.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"

// The card at the end of the list, which promises more dungeons.
class ComingSoonCellView final : public RowView {};

// The screen behind the dungeons' tab: a list with one card for each.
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
