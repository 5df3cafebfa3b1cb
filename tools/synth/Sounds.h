#pragma once

#include "engine/sound/SoundClip.h"

#include <functional>
#include <string>
#include <vector>

namespace Synth {

using TextOf = std::function<std::string(const std::string& key)>; // an empty text: not written yet

// One sound, or the intro and the loop of a piece, which are made together.
struct Sound {
	std::vector<std::string> names;
	std::string text;        // what is spoken: part of what the sound is made from
	std::function<std::vector<SoundClip>()> make; // in the order of the names; on any thread
};

struct Sounds {
	std::vector<Sound> sounds;
	std::vector<std::string> sources; // the description and the files it uses
};

// What a .sound description asks for: "day.sound" gives day_intro and day_loop, an effect or a spoken line a sound of
// its name. A faulty description throws an exception that names file and line. Nothing is made yet.
Sounds SoundsOf(const std::string& path, const TextOf& textOf = {});

} // namespace Synth
