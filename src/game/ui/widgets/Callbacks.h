#pragma once

#include "engine/ui/Button.h"

// What screens do when a button is clicked. Actions run in the order in which they were added, after those that the
// button's template names, which stay in any case.

// The token is for RemoveCallback; the action stays when nobody keeps it.
inline Token AddCallback(Button& button, std::function<void()> action) {
	return button.clicked().Bind(std::move(action));
}
// Hands the action a value with each click. Only ResetCallback takes it off again.
template<class T>
void AddCallback(Button& button, std::function<void(T)> action, std::type_identity_t<T> value) {
	button.AddListener([action = std::move(action), value = std::move(value)] {
		if (action) action(value);
	});
}
inline void RemoveCallback(const Token& callback) { callback->Dispose(); }
inline void ResetCallback(Button& button) { button.RemoveAllListeners(); }
