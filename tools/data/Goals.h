#pragma once

#include "data/Table.h"
#include "velmora/base/json/Json.h"

// The data of badges, quests and the store.
namespace Data {

JsonValue Badges(const Tables& tables);
JsonValue Quests(const Tables& tables);
JsonValue Store(const Tables& tables, const Texts& texts);

} // namespace Data
