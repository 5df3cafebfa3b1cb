#pragma once

#include "Description.h"
#include "Space.h"

namespace Synth {

// A rendered piece: an intro that plays once, then a seamless loop.
struct Music {
	Stereo intro;
	Stereo loop;
};

// Renders a piece and normalizes its loop to the target loudness. The intro gets the same gain. With followers, the
// loop is a medley: each piece fades out, and the next begins with its intro.
Music RenderMusic(const Description& piece);

} // namespace Synth
