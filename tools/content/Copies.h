#pragma once

#include <string>

namespace Content {

class Stamps;

// Takes over the files that the game reads as they are: templates (.xml), clips (.clips), data and settings (.json) and
// tables (.csv), with their folders. Files that are not well-formed are named, all at once.
void CopyFiles(const std::string& sourceFolder, Stamps& stamps);

} // namespace Content
