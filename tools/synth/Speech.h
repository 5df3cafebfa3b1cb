#pragma once

#include "Description.h"

#include <string_view>

namespace Synth {

// Gibberish speech in a bird's voice: one chirp per syllable, following the intonation of the text's sentences. Without
// a text, the line's address is repeated to the length that the description gives.
std::vector<Note> Speak(const Description& description, const SpokenLine& line, std::string_view text);

} // namespace Synth
