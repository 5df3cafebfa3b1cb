/*
 * Passes clicks and submits on a usable button to its listeners, then to clicked_.
 */
#include "engine/ui/Button.h"

void Button::Invoke() {
	// A copy, so that listeners may change the list meanwhile.
	const auto fixed = listeners;
	for (const auto& listener : fixed) {
		if (listener) listener->OnButtonClicked(*this);
	}
	clicked_.Trigger();
}

void Button::OnPointerClick(const Pointer&) {
	if (isUsable()) Invoke();
}

void Button::OnSubmit() {
	if (isUsable()) Invoke();
}

void Button::List(Members& m) {
	Control::List(m);
	m.Optional("listeners", listeners);
}
