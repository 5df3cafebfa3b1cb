/*
 * Keeps what was captured of each species and which rewards were collected. Captured goes through
 * GetEntry, while the reward check only reads and skips null entries.
 */
#include "game/save/storages/CritterDexStorage.h"

#include "game/dex/CritterDexEntry.h"
#include "game/rules/CharacterAge.h"

#include <algorithm>

namespace critters {

std::shared_ptr<CritterDexEntry> CritterDexStorage::GetEntry(const std::string& critterId) {
	std::shared_ptr<CritterDexEntry>& entry = entries[critterId];
	if (!entry) entry = std::make_shared<CritterDexEntry>(CritterDexEntry{.critterId = critterId});
	return entry;
}

bool CritterDexStorage::Captured(const std::string& characterId, CharacterAge age) {
	const std::shared_ptr<CritterDexEntry> entry = GetEntry(characterId);
	// An age that is neither baby nor adult gives false.
	return IsBaby(age) ? entry->babyCaptured : IsAdult(age) && entry->adultCaptured;
}

bool CritterDexStorage::HasAnyRewardToCollect() const {
	return std::ranges::any_of(entries, [](const auto& each) {
		if (!each.value) return false;
		const CritterDexEntry& entry = *each.value;
		// Baby and adult have separate rewards: with the baby's collected, a captured adult whose
		// reward is still open gives true.
		return (entry.babyCaptured && !entry.babyRewardCollected) ||
			(entry.adultCaptured && !entry.adultRewardCollected);
	});
}

void CritterDexStorage::List(Members& m) { m("Entries", entries); }

} // namespace critters
