#pragma once

#include "engine/scene/Ref.h"

class IClickable;
class Object;

// What tutorials point at in a popup that manages the party.
class IPartyManagementView {
public:
	// The cells of the grid lie below it.
	virtual Ref<Object> scrollerParent() const = 0;
	virtual Ref<IClickable> confirmButtonClickable() const = 0;
	virtual Ref<IClickable> GetPartySlotButton(int index) const = 0;

protected:
	~IPartyManagementView() = default;
};
