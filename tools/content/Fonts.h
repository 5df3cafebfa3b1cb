#pragma once

#include <string>

namespace Content {

class Stamps;

// Copies the fonts of fonts.csv (name, file, characters), which come with the system's packages, beside the game's
// other files, each with its licence.
void CopyFonts(const std::string& sourceFolder, Stamps& stamps);

} // namespace Content
