#pragma once

#include "game/rules/Defines.h"
#include "velmora/base/collections/Array.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/time/TimeSpan.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace velmora {
class Members;
}

namespace critters {

// The player's progress in one dungeon; part of the save.
struct DungeonProgress {
	bool unlocked = false;
	std::int32_t currentDifficulty = 0;
	std::int32_t currentLevel = 0;
	std::int32_t selectedLevel = 0;
	Array<std::optional<std::string>> selectedParty{std::vector<std::optional<std::string>>(Defines::MaxPartySlots)};
	OrderedMap<std::int32_t, std::vector<TimeSpan>> completionTimesByDifficulty; // best times, indexed by level
	OrderedMap<std::int32_t, OrderedMap<std::int32_t, std::int32_t>> levelAttemptsByDifficulty;

	static std::shared_ptr<DungeonProgress> NewlyUnlocked();

	// The current level is the highest one that is open. Winning it opens the next.
	bool IsCurrentLevel(std::int32_t difficulty, std::int32_t level) const {
		return difficulty == currentDifficulty && level == currentLevel;
	}
	// The level that a sweep plays, or the last one if the dungeon has become shorter; -1 before the first victory.
	// Otherwise the last level can never be swept, since it remains the current one.
	std::int32_t lastClearedLevel() const { return currentLevel - 1; }
	// One id per party slot; an empty slot has an empty id.
	std::vector<std::string> partyIds() const;
	void SetPartyIds(const std::vector<std::string>& uniqueIds);
	void CountAttempt(std::int32_t difficulty, std::int32_t level) { ++levelAttemptsByDifficulty[difficulty][level]; }
	// Keeps the best time. Earlier levels without a time get the largest possible one.
	void RecordCompletionTime(std::int32_t difficulty, std::int32_t level, TimeSpan time);
	std::optional<TimeSpan> GetCompletionTime(std::int32_t difficulty, std::int32_t level) const;

	void List(Members& m);
};

} // namespace critters
