/*
 * Derives the completion of the campaign from the score of the last area's badge.
 */
#include "game/campaign/CampaignCompletion.h"

#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeRepository.h"
#include "game/campaign/AreaIndex.h"
#include "game/dex/IDexReader.h"

namespace critters {

bool IsCampaignComplete(const BadgeRepository& badges, const IDexReader& dex) {
	const auto badge = badges.GetBadgeForArea({AreaIndex::LastDifficulty, AreaIndex::LastArea, AreaIndex::LastLevel});
	const auto entry = badge ? dex.badgeCacheData().ValueOr(badge->id, nullptr) : nullptr;
	// Difficulties count from 0 to 3, so the score must be at least 4. Without a badge or an entry
	// the campaign counts as incomplete.
	return entry && entry->currentScore > AreaIndex::LastDifficulty;
}

} // namespace critters
