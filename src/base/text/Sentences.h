#pragma once

#include <string>
#include <string_view>

// Begins the text, and whatever follows a ".", "!" or "?" and white space, with a capital. Only letters from a to z
// change.
std::string CapitalizeSentences(std::string_view text);
