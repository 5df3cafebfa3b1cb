#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Synth {

using TextOf = std::function<std::string(const std::string& key)>; // an empty text: not written yet

// Makes the sound files of every .sound description below a folder: "day.sound" gives day_intro.snd and day_loop.snd,
// an effect or a spoken line a file of its name. Only what changed since the last call is made again; files that no
// description asks for any more are deleted. Answers the names of the sounds it made. A faulty description throws.
// With the ending ".wav" any player can play them.
std::vector<std::string> RenderSounds(const std::string& sourceFolder, const std::string& outputFolder,
    const TextOf& textOf = {}, const std::string& ending = ".snd");

} // namespace Synth
