#pragma once

#include "game/rules/RewardSource.h"
#include "velmora/base/collections/PooledCollections.h"

#include <memory>
#include <string>
#include <vector>

namespace critters {

class CharacterInstance;
class Economy;
class ICharacterInstance;
class IVariationAnalytics;

// A critter's state after it has received experience.
struct CharacterXpAndLevel {
	bool levelUp = false;
	std::uint8_t level = 0;
	std::int64_t xp = 0;
};

// Distributes experience among critters. A level cap of 0 means none; at the cap, the experience stops one point before
// the next level.

// Changes the saved critters. The result is keyed by unique id. analytics may be null.
DisposableDictionaryWrapper<std::string, CharacterXpAndLevel> AddXpToParty(const Economy& economy,
	const std::vector<std::shared_ptr<CharacterInstance>>& partyMembers, std::int64_t xp, std::uint8_t levelCap,
	RewardSource source, IVariationAnalytics* analytics);

// Computes the result without changing anything. Null stands for an empty party slot, which gets no experience and no
// entry.
DisposableListWrapper<CharacterXpAndLevel> SimulateXpDistribution(const Economy& economy,
	const std::vector<const ICharacterInstance*>& partyMembers, std::int64_t xp, std::uint8_t levelCap);
CharacterXpAndLevel SimulateXpAdd(
	const Economy& economy, const ICharacterInstance& character, std::int64_t xp, std::uint8_t levelCap);

} // namespace critters
