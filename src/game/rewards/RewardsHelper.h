#pragma once

#include "base/collections/PooledCollections.h"
#include "game/rules/RewardSource.h"

#include <memory>
#include <string>
#include <vector>

class CharacterInstance;
class Economy;
class ICharacterInstance;
class IVariationAnalytics;

// Where a critter stands after it was given experience.
struct CharacterXpAndLevel {
	bool levelUp = false;
	std::uint8_t level = 0;
	std::int64_t xp = 0;
};

// Shares experience out among critters. A level cap of 0 means none; at the cap a critter stops one point short of the
// next level.

// Gives it to the saved critters; the answer is by unique id. Without analytics nothing is reported.
DisposableDictionaryWrapper<std::string, CharacterXpAndLevel> AddXpToParty(const Economy& economy,
	const std::vector<std::shared_ptr<CharacterInstance>>& partyMembers, std::int64_t xp, std::uint8_t levelCap,
	RewardSource source, IVariationAnalytics* analytics);

// What the same would do, without doing it. Empty places of the party are null and get neither experience nor an entry.
DisposableListWrapper<CharacterXpAndLevel> SimulateXpDistribution(const Economy& economy,
	const std::vector<const ICharacterInstance*>& partyMembers, std::int64_t xp, std::uint8_t levelCap);
CharacterXpAndLevel SimulateXpAdd(
	const Economy& economy, const ICharacterInstance& character, std::int64_t xp, std::uint8_t levelCap);
