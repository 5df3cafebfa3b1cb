#pragma once

#include "Description.h"

namespace Synth {

// Plays notes in a small room; the highest sample is at `peak` dB. For effects and speech, which are mono.
std::vector<double> RenderEffect(const std::vector<Note>& notes, double peak);

} // namespace Synth
