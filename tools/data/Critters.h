#pragma once

#include "data/Table.h"
#include "velmora/base/json/Json.h"

namespace Data {

// All species: those in species.csv and a merged species for every pair of them. A merged species gets body, role and
// range from the parent with the larger body (the first one if they are equal), the passive skill from the other one,
// and its stats from both. A row for a merged species overrides some values, and moves it to the front.
JsonValue Species(const Tables& tables, const Texts& texts);

// All skills with their effects, the effects shown before a skill, and the skill pools for traits and roles.
JsonValue Skills(const Tables& tables);

} // namespace Data
