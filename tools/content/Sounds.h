#pragma once

#include <functional>
#include <string>

class Stamps;

// Makes the sound files of every .sound description in the content folder, in the form that SoundClip reads. Spoken
// lines ask for the English text of their key; an empty one means that it is not written yet.
void BuildSounds(
    const std::string& contentFolder, Stamps& stamps, const std::function<std::string(const std::string& key)>& textOf);
