#pragma once

#include "game/critters/ICharacterStatsProvider.h"
#include "velmora/base/collections/OrderedMap.h"

namespace critters {

class StatsMultiplierHandler;
struct CharacterInformation;

// Computes the stats of a species at a given level and rank, for screens that show it without a live critter.
class BaseCharacterStatsProvider final : public ICharacterStatsProvider {
public:
	// The stats are those of the data at first. CalculateBaseStatsWithHandler applies the growth for level and rank.
	BaseCharacterStatsProvider(
		std::shared_ptr<const CharacterInformation> information, std::uint8_t level, std::uint8_t rank);
	static std::shared_ptr<BaseCharacterStatsProvider> Create(std::shared_ptr<const CharacterInformation> information,
		const StatsMultiplierHandler& handler, std::uint8_t level, std::uint8_t rank);

	void CalculateBaseStatsWithHandler(const StatsMultiplierHandler& handler);

	float GetBattleStat(CharacterStat stat) const override;
	Traits traits() const override;

private:
	std::shared_ptr<const CharacterInformation> information;
	std::uint8_t level;
	std::uint8_t rank;
	OrderedMap<CharacterStat, std::int32_t> cachedStats;
};

} // namespace critters
