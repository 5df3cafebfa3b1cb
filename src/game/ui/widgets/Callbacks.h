#pragma once

#include "velmora/engine/ui/Button.h"

namespace critters {

// Helpers for the click listeners of buttons. Listeners run in the order in which they were added, after those of the
// button's template, which are never removed.

// The token can be passed to RemoveCallback. Dropping it does not remove the listener.
inline Token AddCallback(Button& button, std::function<void()> action) {
	return button.clicked().Bind(std::move(action));
}
// Calls the action with a fixed value. Only ResetCallback removes it.
template<class T>
void AddCallback(Button& button, std::function<void(T)> action, std::type_identity_t<T> value) {
	button.AddListener([action = std::move(action), value = std::move(value)] {
		if (action) action(value);
	});
}
inline void RemoveCallback(const Token& callback) { callback->Dispose(); }
inline void ResetCallback(Button& button) { button.RemoveAllListeners(); }

} // namespace critters
