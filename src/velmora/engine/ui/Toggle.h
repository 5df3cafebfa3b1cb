#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Control.h"

namespace velmora {

// A checkbox or switch that a click flips. One object is shown while it is on, another while it is off.
class Toggle : public Control {
public:
	bool isOn() const { return on; }
	// Tells the listeners when the value changes.
	void SetOn(bool value);
	void SetOnSilently(bool value);
	IEventBinder<bool>& changed() { return changed_; }

	void OnPointerClick(const Pointer& pointer) override;
	void OnCreated() override;
	void List(Members& m) override;

private:
	bool on = false;
	Ref<Object> mark;
	Ref<Object> offMark;
	BindableEvent<bool> changed_{true};
};

} // namespace velmora
