#include "velmora/engine/ui/Button.h"

namespace velmora {

void Button::Invoke() {
	// What a listener destroys lives to the end of the frame, so the others can still be called.
	std::vector<IClickListener*> fixed;
	for (const auto& listener : listeners) {
		if (listener) fixed.push_back(listener.get());
	}
	for (IClickListener* listener : fixed) listener->OnButtonClicked(*this);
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

} // namespace velmora
