#pragma once

#include "engine/scene/Ref.h"

#include <functional>

class Object;
class Rectangle;

// Something that can be tapped, as a lesson needs it: it copies the element above its veil and passes the player's tap
// on to the original.
class IClickable {
public:
	// An active copy without listeners.
	virtual Ref<IClickable> Instantiate(Object& parent, bool worldPosStays) = 0;
	virtual void SetActive(bool state) = 0;
	virtual bool interactable() const = 0;
	virtual void SetInteractable(bool interactable) = 0;
	virtual void RemoveAllListeners() = 0;
	// Earlier listeners stay.
	virtual void SetOnClickCallback(std::function<void()> callback) = 0;
	// Calls the listeners, without sound or motion.
	virtual void Invoke() = 0;
	// Null when it has none.
	virtual Rectangle* rectangle() const = 0;

protected:
	~IClickable() = default;
};

// What Instantiate does for any element: the copy has the original's size, and with worldPosStays its place on the
// screen.
Object& CopyClickable(const Object& original, Object& parent, bool worldPosStays);
