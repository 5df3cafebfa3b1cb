#include "game/ui/lists/VirtualGridHeaderContainer.h"

#include "game/ui/lists/SwapContent.h"

Object* VirtualGridHeaderContainer::SetContent(Object* newContent) {
	return SwapContent(content_, newContent, *contentParent);
}

void VirtualGridHeaderContainer::List(Members& m) { m("rc", rc).Required()("contentParent", contentParent).Required(); }
