/*
 * Names the fields of the growth table for Members; the strings must match the keys in the data.
 */
#include "game/critters/StatsMultiplierDictionary.h"

#include "velmora/base/records/Members.h"

namespace critters {

void StatsMultiplierData::List(Members& m) { m("rank", rank)("coefA", coefA)("coefB", coefB)("coefC", coefC); }
void StatsMultiplierDictionary::List(Members& m) { m("statsMultiplierData", statsMultiplierData); }

} // namespace critters
