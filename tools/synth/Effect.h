#pragma once

#include "Description.h"

namespace Synth {

// Renders the notes in mono with a short reverb, normalized to a peak of `peak` dBFS. Used for effects and speech.
std::vector<double> RenderEffect(const std::vector<Note>& notes, double peak);

} // namespace Synth
