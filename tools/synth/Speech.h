#pragma once

#include "Description.h"

#include <string_view>

namespace Synth {

// A made-up bird language: one call for every group of vowels, in the melody of the text's sentences. Without a text
// the letters of the address serve, as many as the description assumes.
std::vector<Note> Speak(const Description& description, const SpokenLine& line, std::string_view text);

} // namespace Synth
