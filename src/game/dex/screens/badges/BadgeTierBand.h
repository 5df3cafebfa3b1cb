#pragma once

#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeInformation.h"

// One tier of a badge, cut out as a badge of its own: its score counts from where the tier before it ends.
struct BadgeTierBand {
	BadgeInformation badge;
	BadgeDexEntry entry;

	// The tier has to exist.
	BadgeTierBand(const BadgeInformation& wholeBadge, const BadgeDexEntry& wholeEntry, std::int32_t tierIndex);

	// "12/20". Conditions without a relative value, such as a dungeon's floor, count from 0 in every tier.
	std::string ProgressText() const;

private:
	std::int32_t start = 0;
	std::int32_t wholeScore = 0;
};
