#pragma once

#include <string>
#include <vector>

namespace Content {

class Stamps;

// Writes addresses.csv (address, file, drawing), the index by which the game finds its pictures: every drawing under
// its own name, plus the aliases of content/addresses.csv. Throws with a list of all dangling and duplicate addresses,
// and of the sprites that templates refer to but that do not exist.
void BuildAddresses(const std::string& sourceFolder, const std::vector<std::string>& atlases, Stamps& stamps);

} // namespace Content
