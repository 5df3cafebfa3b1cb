/*
 * Creates a cell for each visible temporary stat of the first critter, then refreshes all cells
 * from the saved handler on a timer. Before Setup there are no cells, so OnUpdate never touches
 * the empty handler.
 */
#include "game/critters/screens/stats/DynamicStatsView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/stats/DynamicStatCell.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/scene/Object.h"

#include <utility>

namespace critters {

void DynamicStatsView::Setup(std::shared_ptr<NewCharacterHandler> critter) {
	savedHandler = std::move(critter);
	// A later critter only replaces the handler. Its numbers appear at the next poll, and may
	// flash.
	if (std::exchange(hasSetup, true)) return;
	for (const auto& [stat, value] : savedHandler->characterTemporaryStats()) {
		if (IsHiddenFromTraitList(stat)) continue;
		DynamicStatCell* cell = cellTemplate.Instantiate(grid.get()).Find<DynamicStatCell>();
		cell->Setup(stat, ValueOf(stat));
		statsShown.Set(stat, cell);
	}
}

void DynamicStatsView::OnUpdate() {
	timer += Clock().frameTime;
	if (timer < updateRate) return;
	// Starting again from zero gives one refresh after a long frame, not several to catch up.
	timer = 0;
	for (const auto& [stat, cell] : statsShown) cell->UpdateValue(ValueOf(stat), false);
}

float DynamicStatsView::ValueOf(CharacterStat stat) const {
	// HP shows what the critter has left, so it comes from a different source than the others.
	return stat == CharacterStat::HP ? savedHandler->currentHp().value() : savedHandler->GetCharacterBattleStat(stat);
}

} // namespace critters
