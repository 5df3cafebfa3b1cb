#pragma once

#include <string>

namespace Content {

class Stamps;

// Makes the game's data of the tables in the folder data: the set "default", and one for each folder below, whose
// tables hold only what is different there.
void BuildDataSets(const std::string& sourceFolder, Stamps& stamps);

} // namespace Content
