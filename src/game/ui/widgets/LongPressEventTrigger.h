#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/ui/PointerHandler.h"

namespace critters {

// Distinguishes taps from long presses on its object.
class LongPressEventTrigger : public Component, public IPointerHandler {
public:
	float durationThreshold = 1; // seconds

	IEventBinder<>& onLongPress() { return longPress; }
	IEventBinder<>& onTap() { return tap; }
	// Cancels the present press: it will be neither a tap nor a long press.
	void InvalidateLongPress() { isUndecided = false; }

	void List(Members& m) override;
	void OnUpdate() override;
	void OnDisabled() override { InvalidateLongPress(); }
	void OnPointerDown(const Pointer& pointer) override;
	void OnPointerUp(const Pointer& pointer) override;
	void OnPointerExit(const Pointer&) override { InvalidateLongPress(); }

private:
	BindableEvent<> longPress;
	BindableEvent<> tap;
	double pressTime = 0;
	bool isUndecided = false;
};

} // namespace critters
