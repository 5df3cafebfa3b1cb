#pragma once

#include <string>

namespace Content {

class Stamps;

// Copies the files that the game reads unchanged, keeping their folders: templates (.xml), clips (.clips), data and
// settings (.json) and tables (.csv). Throws with a list of all malformed files and duplicate file names.
void CopyFiles(const std::string& sourceFolder, Stamps& stamps);

} // namespace Content
