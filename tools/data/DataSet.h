#pragma once

#include "base/json/Json.h"
#include "data/Table.h"

namespace Data {

// Everything the game plays by, in the form in which it reads it.
JsonValue DataSet(const Tables& tables, const Texts& texts);

// What enemies say: the texts lines_<enemy>_1, lines_<enemy>_2 and so on.
JsonValue Conversations(const Tables& tables, const Texts& texts);

} // namespace Data
