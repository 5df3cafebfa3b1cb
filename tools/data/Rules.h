#pragma once

#include "base/json/Json.h"
#include "data/Table.h"

// The numbers that hold everywhere.
namespace Data {

JsonValue Economy(const Tables& tables);
JsonValue SkillSlots(const Tables& tables);
JsonValue Affinities(const Tables& tables);
JsonValue SkillStats(const Tables& tables);
// What relics are worth, and the sets they belong to.
JsonValue RelicValues(const Tables& tables);
JsonValue RelicSets(const Tables& tables);

// How critters grow at each rank, and what shows a stat in battle.
JsonValue Growth(const Tables& tables);
JsonValue StatIcons(const Tables& tables);

} // namespace Data
