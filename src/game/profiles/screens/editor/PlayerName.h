#pragma once

#include <string_view>

namespace critters {

// Validates a name that the player has typed. Returns the text key of the problem, or null when the name is valid.
// Leading and trailing spaces count towards the length.
const char* FindNameProblem(std::string_view name);

} // namespace critters
