/*
 * Binds the condition's three fields to their record keys; the first key is capitalized, unlike
 * its field.
 */
#include "game/battle/StatusConditionData.h"

#include "base/records/Members.h"

void StatusConditionData::List(Members& m) {
	m("StatusEffect", statusEffect)("statusPrefab", statusPrefab)("statusIconAddress", statusIconAddress);
}
