#pragma once

#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeInformation.h"

namespace critters {

// One tier of a badge, as a badge and an entry of their own. Its score counts from the end of the tier before.
struct BadgeTierBand {
	BadgeInformation badge;
	BadgeDexEntry entry;

	// The tier must exist.
	BadgeTierBand(const BadgeInformation& wholeBadge, const BadgeDexEntry& wholeEntry, std::int32_t tierIndex);

	// Such as "12/20". Conditions without a relative value, such as a dungeon's level, count from 0 in every tier.
	std::string ProgressText() const;

private:
	std::int32_t start = 0;
	std::int32_t wholeScore = 0;
};

} // namespace critters
