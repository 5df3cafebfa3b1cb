/*
 * Stores the new content in the slot first, then hides the old and fits the new into the parent.
 */
#include "game/ui/lists/SwapContent.h"

#include "velmora/engine/ui/Rectangle.h"

namespace critters {

Object* SwapContent(Ref<Object>& slot, Object* newContent, Object& parent) {
	Object* oldContent = std::exchange(slot, newContent).get();
	// Content that has already moved to another parent is left alone, or it would vanish there.
	if (oldContent && oldContent != newContent && oldContent->parent() == &parent) oldContent->SetActive(false);
	if (!newContent) return oldContent;
	newContent->SetParent(&parent, false);
	if (Rectangle* rectangle = newContent->transform().rectangle()) rectangle->Stretch();
	newContent->transform().SetScale(1);
	newContent->SetActive(true);
	return oldContent;
}

} // namespace critters
