#pragma once

#include "data/Table.h"
#include "velmora/base/json/Json.h"

namespace Data {

// All data of the game, in the format in which it reads them.
JsonValue DataSet(const Tables& tables, const Texts& texts);

// The lines that enemies say, from the texts lines_<enemy>_1, lines_<enemy>_2 and so on.
JsonValue Conversations(const Tables& tables, const Texts& texts);

} // namespace Data
