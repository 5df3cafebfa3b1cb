#pragma once

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"

#include <optional>
#include <string>

// Asks for one line on the screen keyboard. Without a value when the player backs out or there is no keyboard.
// Cancelling takes the keyboard away.
Task<std::optional<std::string>> PromptForText(std::string placeholder, CancellationToken cancellation);
