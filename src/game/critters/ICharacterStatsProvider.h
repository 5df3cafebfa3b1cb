#pragma once

#include "game/critters/CharacterStat.h"
#include "game/critters/Traits.h"

// Whose stats a skill counts with: a live critter, or a species at some level and rank.
class ICharacterStatsProvider {
public:
	virtual ~ICharacterStatsProvider() = default;
	virtual float GetBattleStat(CharacterStat stat) const = 0;
	virtual Traits traits() const = 0;
};
