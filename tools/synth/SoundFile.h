#pragma once

#include "engine/sound/SoundClip.h"

#include <string>
#include <vector>

namespace Synth {

// One side (mono) or two (stereo) as samples of 16 bits. Loud ones are bent, never cut.
SoundClip ToClip(const std::vector<const std::vector<double>*>& sides);

// As the game reads it, or for any player when the name ends with ".wav".
void WriteSoundFile(const std::string& path, const SoundClip& clip);

} // namespace Synth
