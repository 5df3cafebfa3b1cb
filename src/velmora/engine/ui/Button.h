#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/ui/Control.h"

namespace velmora {

class Button;

// A component that a template names as a listener of a button.
class IClickListener {
public:
	virtual void OnButtonClicked(Button& button) = 0;

protected:
	~IClickListener() = default;
};

// Calls its listeners when it is clicked: first those of the template, then those that code added, in their order. All
// that listened when the click came are called, also when one of them removes others or destroys the button.
class Button : public Control {
public:
	void AddListener(std::function<void()> listener) { clicked_.Bind(std::move(listener)); }
	IEventBinder<>& clicked() { return clicked_; }
	// Those of the template stay.
	void RemoveAllListeners() { clicked_.Dispose(); }

	// Calls the listeners, also when the button is not interactable.
	void Invoke();

	void OnPointerClick(const Pointer& pointer) override;
	// Does what a click does, without a pointer.
	virtual void OnSubmit();
	void List(Members& m) override;

private:
	BindableEvent<> clicked_;
	std::vector<Ref<IClickListener>> listeners;
};

} // namespace velmora
