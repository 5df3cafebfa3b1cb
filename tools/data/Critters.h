#pragma once

#include "base/json/Json.h"
#include "data/Table.h"

namespace Data {

// All species: those of species.csv and one of every pair of them. A merge takes its body, role and range from the
// parent with the greater body, the first when they are equal; its passive skill from the other one; its stats from
// both. A row for a merge names what is different there, and brings it to the front.
JsonValue Species(const Tables& tables, const Texts& texts);

// The skills with their looks, what goes before them, and the pools that traits and roles draw from.
JsonValue Skills(const Tables& tables);

} // namespace Data
