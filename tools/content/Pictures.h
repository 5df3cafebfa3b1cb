#pragma once

#include <string>
#include <vector>

namespace Content {

class Stamps;

// Builds the atlases from the drawings below a folder and returns their paths, relative to the output folder:
// - the drawings of a feature's folder go into one atlas, unless a drawing or its file names another;
// - each species, and each pair of species, has an atlas with the adult and the baby.
std::vector<std::string> BuildPictures(const std::string& sourceFolder, Stamps& stamps);

} // namespace Content
