#include "game/equipment/CharacterItemBalanceRepository.h"

#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/text/Format.h"

namespace critters {

std::string CharacterItemBalanceKey::ToText() const { return Format("({0}, {1})", effect, rank); }

void CharacterItemBalanceKey::List(Members& m) { m("Item1", effect)("Item2", rank); }

std::uint64_t KeyHash(const CharacterItemBalanceKey& key) {
	return static_cast<std::uint64_t>(key.rank) << 8 | static_cast<std::uint64_t>(key.effect);
}

void CharacterItemBalanceData::List(Members& m) {
	m("Effect", effect)("rank", rank)("mainStats", mainStatValues)("subStats", subStatValues);
}

void CharacterItemBalanceRepository::Prepare() {
	FillLookup(characterItemBalanceMap, characterItemBalanceList, &CharacterItemBalanceData::key);
}

void CharacterItemBalanceRepository::BakeData() { BakeLookup(characterItemBalanceList, characterItemBalanceMap); }

void CharacterItemBalanceRepository::List(Members& m) { m("CharacterItemBalanceList", characterItemBalanceList); }

} // namespace critters
