#pragma once

#include <string>
#include <vector>

namespace Content {

class Stamps;

// Writes addresses.csv (address, file, drawing), by which the game finds its pictures: every drawing under its own
// name, and the further names of content/addresses.csv. Names what leads nowhere or stands for two things, and
// the pictures that templates ask for in vain.
void BuildAddresses(const std::string& sourceFolder, const std::vector<std::string>& atlases, Stamps& stamps);

} // namespace Content
