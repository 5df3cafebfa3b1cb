#pragma once

#include "velmora/engine/scene/Ref.h"

namespace velmora {
class Object;
}

namespace critters {

class IClickable;

// The elements that tutorials highlight in a party management popup.
class IPartyManagementView {
public:
	// The parent of the grid's cells.
	virtual Ref<Object> scrollerParent() const = 0;
	virtual Ref<IClickable> confirmButtonClickable() const = 0;
	virtual Ref<IClickable> GetPartySlotButton(int index) const = 0;

protected:
	~IPartyManagementView() = default;
};

} // namespace critters
