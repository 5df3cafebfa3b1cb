#pragma once

#include "data/Table.h"
#include "velmora/base/json/Json.h"

// The data that apply to the whole game.
namespace Data {

JsonValue Economy(const Tables& tables);
JsonValue SkillSlots(const Tables& tables);
JsonValue Affinities(const Tables& tables);
JsonValue SkillStats(const Tables& tables);
// The effects of equipment, and the equipment sets.
JsonValue RelicValues(const Tables& tables);
JsonValue RelicSets(const Tables& tables);

// The growth of critters at each rank, and the icons that show stats in battle.
JsonValue Growth(const Tables& tables);
JsonValue StatIcons(const Tables& tables);

} // namespace Data
