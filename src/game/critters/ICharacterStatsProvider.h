#pragma once

#include "game/critters/CharacterStat.h"
#include "game/critters/Traits.h"

namespace critters {

// The stats that skill values depend on, either of a live critter or of a species at some level and rank.
class ICharacterStatsProvider {
public:
	virtual ~ICharacterStatsProvider() = default;
	virtual float GetBattleStat(CharacterStat stat) const = 0;
	virtual Traits traits() const = 0;
};

} // namespace critters
