#pragma once

#include "Description.h"

namespace Synth {

constexpr int Rate = 32000; // the sample rate in Hz

// Synthesizes one note, given as a MIDI note number and held for `seconds`. Returns mono samples.
std::vector<double> Sing(const Voice& voice, int pitch, double seconds);

} // namespace Synth
