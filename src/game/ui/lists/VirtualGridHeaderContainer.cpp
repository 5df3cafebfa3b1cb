/*
 * Leaves the exchange of header views to SwapContent; unlike a cell, it keeps contentParent active
 * when emptied.
 */
#include "game/ui/lists/VirtualGridHeaderContainer.h"

#include "game/ui/lists/SwapContent.h"

namespace critters {

Object* VirtualGridHeaderContainer::SetContent(Object* newContent) {
	return SwapContent(content_, newContent, *contentParent);
}

void VirtualGridHeaderContainer::List(Members& m) { m("rc", rc).Required()("contentParent", contentParent).Required(); }

} // namespace critters
