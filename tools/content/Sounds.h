#pragma once

#include <string>

namespace Content {

class Stamps;

// Makes the sound files of every .sound description in the content folder, in the form that SoundClip reads. Spoken
// lines follow their English texts.
void BuildSounds(const std::string& contentFolder, Stamps& stamps);

} // namespace Content
