/*
 * Maps the fields of a dex entry to their keys in the save, leaving out an empty id and flags that
 * are false.
 */
#include "game/dex/CritterDexEntry.h"

#include "velmora/base/records/Members.h"

namespace critters {

void CritterDexEntry::List(Members& m) {
	m("CritterId", critterId).OmitEmpty()("Discovered", discovered).OmitDefault();
	m("BabyCaptured", babyCaptured).OmitDefault()("AdultCaptured", adultCaptured).OmitDefault();
	m("BabyRewardCollected", babyRewardCollected).OmitDefault();
	m("AdultRewardCollected", adultRewardCollected).OmitDefault();
}

} // namespace critters
