#pragma once

#include <string>

namespace Content {

class Stamps;

// Generates the game's data sets from the tables in content/data: the set "default", and one for each subfolder, whose
// tables hold only overrides.
void BuildDataSets(const std::string& sourceFolder, Stamps& stamps);

} // namespace Content
