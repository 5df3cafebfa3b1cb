#pragma once

#include <string>

namespace Content {

class Stamps;

// Synthesizes the sounds of every .sound description in the content folder, in the format that SoundClip reads. Spoken
// lines are generated from their English texts.
void BuildSounds(const std::string& contentFolder, Stamps& stamps);

} // namespace Content
