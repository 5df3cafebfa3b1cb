#pragma once

#include "data/Table.h"
#include "velmora/base/json/Json.h"

// The data of the campaign: enemies, areas, difficulties, dungeons and features.
namespace Data {

JsonValue Enemies(const Tables& tables);
JsonValue Areas(const Tables& tables);
JsonValue Difficulties(const Tables& tables);
JsonValue Dungeons(const Tables& tables);
JsonValue Features(const Tables& tables);

} // namespace Data
