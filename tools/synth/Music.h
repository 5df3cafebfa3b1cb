#pragma once

#include "Description.h"
#include "Space.h"

namespace Synth {

struct Music {
	Stereo intro;
	Stereo loop;
};

// Plays the score of a piece and brings its loop to the wished loudness, the intro by the same factor.
Music RenderMusic(const Description& piece);

} // namespace Synth
