#include "game/ui/widgets/IClickable.h"

#include "game/ui/widgets/Copies.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

Object& CopyClickable(const Object& original, Object& parent, bool worldPosStays) {
	Object& copy = AddCopy(original, parent);
	// The size may depend on anchors or a layout group, which the new parent does not have.
	if (Rectangle* rectangle = copy.transform().rectangle()) {
		rectangle->SetAnchors({0.5f, 0.5f});
		rectangle->SetSize(original.transform().rectangle()->size());
	}
	if (worldPosStays) copy.transform().SetWorldPosition(original.transform().worldPosition());
	return copy;
}

} // namespace critters
