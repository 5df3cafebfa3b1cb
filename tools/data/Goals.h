#pragma once

#include "base/json/Json.h"
#include "data/Table.h"

// The data of badges, quests and the store.
namespace Data {

JsonValue Badges(const Tables& tables);
JsonValue Quests(const Tables& tables);
JsonValue Store(const Tables& tables, const Texts& texts);

} // namespace Data
