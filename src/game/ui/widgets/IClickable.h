#pragma once

#include "velmora/engine/scene/Ref.h"

#include <functional>

namespace velmora {
class Object;
class Rectangle;
} // namespace velmora

namespace critters {

// An element that can be tapped, as tutorials see it. A tutorial shows a copy of the element above a dark overlay and
// passes the tap on to the original.
class IClickable {
public:
	// Creates an active copy without listeners.
	virtual Ref<IClickable> Instantiate(Object& parent, bool worldPosStays) = 0;
	virtual void SetActive(bool state) = 0;
	virtual bool interactable() const = 0;
	virtual void SetInteractable(bool interactable) = 0;
	virtual void RemoveAllListeners() = 0;
	// Adds a listener; earlier ones stay.
	virtual void SetOnClickCallback(std::function<void()> callback) = 0;
	// Calls the listeners, without sound and animation.
	virtual void Invoke() = 0;
	// Null if the element has no rectangle.
	virtual Rectangle* rectangle() const = 0;

protected:
	~IClickable() = default;
};

// Implements Instantiate for any element. The copy gets the original's size, and with worldPosStays also its position
// on the screen.
Object& CopyClickable(const Object& original, Object& parent, bool worldPosStays);

} // namespace critters
