/*
 * Keeps badge progress by badge id, creates entries on demand and looks for uncollected rewards
 * with the help of the repository.
 */
#include "game/save/storages/BadgeDexStorage.h"

#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeRepository.h"

#include <algorithm>

namespace critters {

std::shared_ptr<BadgeDexEntry> BadgeDexStorage::GetEntry(const std::string& badgeId) {
	// A reference into the map, so the assignment below stores the new entry. An existing null
	// value is replaced too.
	std::shared_ptr<BadgeDexEntry>& entry = entries[badgeId];
	if (!entry) {
		entry = std::make_shared<BadgeDexEntry>();
		entry->badgeId = badgeId;
	}
	return entry;
}

bool BadgeDexStorage::HasAnyRewardToCollect(const BadgeRepository* badgeRepository) const {
	return badgeRepository && std::ranges::any_of(entries, [&](const auto& each) {
		const std::shared_ptr<BadgeInformation> badge = badgeRepository->Find(each.key);
		// Tier 0 counts as a reward; a negative result means that there is none.
		return badge && each.value && each.value->GetNextUncollectedTier(badge.get()) >= 0;
	});
}

void BadgeDexStorage::List(Members& m) { m("Entries", entries); }

} // namespace critters
