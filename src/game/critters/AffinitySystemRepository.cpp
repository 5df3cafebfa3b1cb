#include "game/critters/AffinitySystemRepository.h"

#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

namespace critters {

void AffinitySystemData::List(Members& m) {
	m("Trait", trait).StringFlags()("StrongAgainst", strongAgainst).StringFlags();
	m("WeakAgainst", weakAgainst).StringFlags();
}

void AffinitySystemRepository::Prepare() { FillLookup(traits, affinitySystemList, &AffinitySystemData::trait); }
void AffinitySystemRepository::UpdateList() { BakeLookup(affinitySystemList, traits); }

void AffinitySystemRepository::List(Members& m) { m("AffinitySystemList", affinitySystemList); }

} // namespace critters
