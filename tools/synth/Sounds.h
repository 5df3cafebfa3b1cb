#pragma once

#include "velmora/engine/sound/SoundClip.h"

#include <functional>
#include <string>
#include <vector>

namespace Synth {

using TextOf = std::function<std::string(const std::string& key)>;

// A sound that is yet to be rendered: one clip, or the intro and the loop of a piece, which are rendered together.
struct Sound {
	std::vector<std::string> names;
	std::string text;        // the spoken text, a build input like the sources
	std::function<std::vector<SoundClip>()> make; // renders the clips in the order of the names; thread-safe
};

// The sounds of one description, with their build dependencies.
struct Sounds {
	std::vector<Sound> sounds;
	std::vector<std::string> sources; // the files it includes, and last the description itself
};

// Lists the sounds of a .sound description without rendering them: "day.sound" gives day_intro and day_loop, and each
// effect or spoken line a sound of its own name. A syntax error throws with file and line.
Sounds SoundsOf(const std::string& path, const TextOf& textOf = {});

} // namespace Synth
