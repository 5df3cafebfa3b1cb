#pragma once

#include <map>
#include <string>

namespace Content {

// Adds what there is to say about merged critters. The description of a species is a joke in two halves with "|"
// between them; a merge says the first half of one parent and the second half of the other. Merges without a name of
// their own are called by halves of their parents' names.
void AddMergeTexts(std::map<std::string, std::string>& texts);

} // namespace Content
