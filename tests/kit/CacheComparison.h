#pragma once

#include <string>

namespace velmora {
class Scope;
}

// Lists the differences between the caches and the save, one line each. Ignores what may differ: the marks of new
// critters, the unique ids of skills, and the sources of items.
std::string CompareCachesWithSave(Scope& scope);
