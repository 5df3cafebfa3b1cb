/*
 * Ties the fields of both status records to their keys; the key StatusEffect is capitalised,
 * unlike its field.
 */
#include "game/battle/feedback/StatusConditionData.h"

#include "velmora/base/records/Members.h"

namespace critters {

void StatusConditionData::List(Members& m) {
	m("StatusEffect", statusEffect)("statusPrefab", statusPrefab)("statusIconAddress", statusIconAddress);
}

void StatusConditionDictionary::List(Members& m) { m("statusConditionDatas", statusConditionDatas); }

} // namespace critters
