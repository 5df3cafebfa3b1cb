#pragma once

#include "velmora/engine/math/Geometry.h"

namespace velmora {

// The pointer as an element of the interface sees it.
struct Pointer {
	Vector2 position;
	Vector2 pressPosition;
	// From here on a press is a drag.
	float dragThreshold = 0;

	float distance() const { return (position - pressPosition).length(); }
};

// Receives presses and clicks. The hit test finds the topmost element; it, or its nearest ancestor with a handler, gets
// the events, on all its handlers.
class IPointerHandler {
public:
	virtual void OnPointerDown(const Pointer&) {}
	// The pointer left the element while pressing it.
	virtual void OnPointerExit(const Pointer&) {}
	// Once after each down, wherever the pointer is; earlier when a drag goes to another element.
	virtual void OnPointerUp(const Pointer&) {}
	// After the up, when the pointer is on the element and nothing was dragged.
	virtual void OnPointerClick(const Pointer&) {}

protected:
	~IPointerHandler() = default;
};

// Receives the drags that start on its object or a descendant.
class IDragHandler {
public:
	// A press that may become a drag, also one that something inside would drag.
	virtual void OnPress(const Pointer&) {}
	virtual void OnBeginDrag(const Pointer&) {}
	virtual void OnDrag(const Pointer&) {}
	virtual void OnEndDrag(const Pointer&) {}

protected:
	~IDragHandler() = default;
};

// Receives the mouse wheel.
class IWheelHandler {
public:
	virtual void OnWheel(Vector2 notches) = 0;

protected:
	~IWheelHandler() = default;
};

} // namespace velmora
