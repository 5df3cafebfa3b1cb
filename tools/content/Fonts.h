#pragma once

#include <string>

namespace Content {

class Stamps;

// Copies the system fonts listed in fonts.csv (name, file, characters) into the output folder, each with its licence.
void CopyFonts(const std::string& sourceFolder, Stamps& stamps);

} // namespace Content
