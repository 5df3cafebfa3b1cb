/*
 * Adds the cell and header containers, the grids, the setup helper and the examples to the
 * engine's component types, each under a name given as text.
 */
#include "game/ui/lists/GridExamples.h"
#include "game/ui/lists/VirtualScrollSetupHelper.h"
#include "game/ui/lists/VirtualVerticalGridScroll.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

void RegisterListComponents() {
	// Each text repeats its class name, but nothing ties the two together: renaming a class leaves
	// its text as it was.
	ComponentTypes::Add<VirtualGridCellContainer>("VirtualGridCellContainer");
	ComponentTypes::Add<VirtualGridHeaderContainer>("VirtualGridHeaderContainer");
	ComponentTypes::Add<VirtualVerticalGridScroll>("VirtualVerticalGridScroll");
	ComponentTypes::Add<VirtualVerticalGridScrollV2>("VirtualVerticalGridScrollV2");
	ComponentTypes::Add<VirtualVerticalGridScrollWithHeaders>("VirtualVerticalGridScrollWithHeaders");
	ComponentTypes::Add<VirtualScrollSetupHelper>("VirtualScrollSetupHelper");
	ComponentTypes::Add<SimpleVirtualGridExample>("SimpleVirtualGridExample");
	ComponentTypes::Add<VirtualScrollWithHeadersExample>("VirtualScrollWithHeadersExample");
}

} // namespace critters
