#pragma once

#include "game/equipment/CharacterItemEffect.h"
#include "velmora/base/collections/Array.h"
#include "velmora/base/collections/OrderedMap.h"

#include <memory>

namespace velmora {
class Members;
}

namespace critters {

// The key under which the values of an equipment effect are stored.
struct CharacterItemBalanceKey {
	CharacterItemEffect effect{};
	std::int32_t rank = 0;

	bool operator==(const CharacterItemBalanceKey&) const = default;
	std::string ToText() const;

	void List(Members& m);
};

std::uint64_t KeyHash(const CharacterItemBalanceKey& key);

// The values of an equipment effect at one rank, indexed by level.
struct CharacterItemBalanceData {
	CharacterItemEffect effect{};
	std::int32_t rank = 0;
	Array<std::int32_t> mainStatValues;
	Array<std::int32_t> subStatValues;

	CharacterItemBalanceKey key() const { return {effect, rank}; }

	void List(Members& m);
};

// The values of all equipment effects.
struct CharacterItemBalanceRepository {
	std::vector<std::shared_ptr<CharacterItemBalanceData>> characterItemBalanceList;
	OrderedMap<CharacterItemBalanceKey, std::shared_ptr<CharacterItemBalanceData>> characterItemBalanceMap;

	void Prepare();
	// Rebuilds the list from the lookup table.
	void BakeData();
	void List(Members& m);
};

} // namespace critters
