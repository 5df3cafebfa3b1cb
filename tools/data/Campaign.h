#pragma once

#include "base/json/Json.h"
#include "data/Table.h"

// Where the player goes and who waits there.
namespace Data {

JsonValue Enemies(const Tables& tables);
JsonValue Areas(const Tables& tables);
JsonValue Difficulties(const Tables& tables);
JsonValue Dungeons(const Tables& tables);
JsonValue Features(const Tables& tables);

} // namespace Data
