/*
 * Wraps a grid cell as a clickable and routes its clicks through the cell's own tap event.
 */
#include "game/ui/lists/VirtualCellExtensions.h"

namespace critters {

Ref<IClickable> CellClickable::Instantiate(Object& parent, bool worldPosStays) {
	return CopyClickable(object(), parent, worldPosStays).Find<CellClickable>();
}

void CellClickable::SetOnClickCallback(std::function<void()> callback) {
	cell().onTap().Bind([callback = std::move(callback)](int) { callback(); });
}

Ref<IClickable> VirtualCellExtensions::AsClickable(VirtualGridCellContainer& cell) {
	// Reuses the component of an earlier call, so a recycled container doesn't collect several.
	auto* present = cell.object().Find<CellClickable>();
	return present ? present : &cell.object().Add<CellClickable>();
}

} // namespace critters
