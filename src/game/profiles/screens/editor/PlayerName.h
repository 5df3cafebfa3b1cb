#pragma once

#include <string_view>

// The text key that says what is wrong with a name that the player has typed; null when nothing is. Blanks at its ends
// count for the length.
const char* FindNameProblem(std::string_view name);
