#pragma once

#include "Description.h"

namespace Synth {

constexpr int Rate = 32000; // samples a second

// Samples of one note held for so many seconds.
std::vector<double> Sing(const Voice& voice, int pitch, double seconds);

} // namespace Synth
