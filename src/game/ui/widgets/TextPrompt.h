#pragma once

#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

#include <optional>
#include <string>

namespace critters {

// Asks for one line of text with the on-screen keyboard, which begins with the given one. Returns no value when the
// player cancels or there is no keyboard. Cancelling the token closes the keyboard.
Task<std::optional<std::string>> PromptForText(
	std::string placeholder, CancellationToken cancellation, std::string text = {});

} // namespace critters
