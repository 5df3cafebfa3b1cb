#pragma once

#include <map>
#include <string>

namespace Content {

// Generates the names and descriptions of merged critters, unless they are written by hand. A species' description is a
// joke in two halves, separated by "|"; a merge gets the first half of one parent and the second half of the other. Its
// name is joined from halves of the parents' names in the same way.
void AddMergeTexts(std::map<std::string, std::string>& texts);

} // namespace Content
