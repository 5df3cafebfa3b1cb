/*
 * Cuts one tier out of a badge and moves its start to zero, so that a view made for whole badges
 * can draw a single tier.
 */
#include "game/dex/screens/badges/BadgeTierBand.h"

#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

BadgeTierBand::BadgeTierBand(
	const BadgeInformation& wholeBadge, const BadgeDexEntry& wholeEntry, std::int32_t tierIndex)
	: badge(wholeBadge), wholeScore(wholeEntry.currentScore) {
	if (const BadgeTierInfo* previous = wholeBadge.GetTier(tierIndex - 1)) start = previous->scoreRequired;
	badge.tiers = {*wholeBadge.GetTier(tierIndex)};
	// With tiers at 10 and 30 points and a score of 18, tier 1 needs 20 points and has 8.
	badge.tiers[0].scoreRequired -= start;

	entry.badgeId = wholeEntry.badgeId;
	entry.currentScore = std::max(0, wholeScore - start);
	if (wholeEntry.IsTierRewardCollected(tierIndex)) entry.collectedTiers = {0};
}

std::string BadgeTierBand::ProgressText() const {
	const bool isRelative = !badge.condition || badge.condition->hasRelativeValue();
	// For those numbers the text is "8/20" if relative, else "18/30".
	const std::int32_t required = badge.tiers[0].scoreRequired + (isRelative ? 0 : start);
	return Format("{0}/{1}", std::min(isRelative ? entry.currentScore : wholeScore, required), required);
}

} // namespace critters
