#pragma once

#include "base/collections/Array.h"
#include "base/collections/OrderedMap.h"
#include "base/time/TimeSpan.h"
#include "game/rules/Defines.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class Members;

// How far the player has come in one dungeon; kept in the save.
struct DungeonProgress {
	bool unlocked = false;
	std::int32_t currentDifficulty = 0;
	std::int32_t currentLevel = 0;
	std::int32_t selectedLevel = 0;
	Array<std::optional<std::string>> selectedParty{std::vector<std::optional<std::string>>(Defines::MaxPartySlots)};
	OrderedMap<std::int32_t, std::vector<TimeSpan>> completionTimesByDifficulty; // by level
	OrderedMap<std::int32_t, OrderedMap<std::int32_t, std::int32_t>> levelAttemptsByDifficulty;

	static std::shared_ptr<DungeonProgress> NewlyUnlocked();

	// The one whose victory opens the next.
	bool IsCurrentLevel(std::int32_t difficulty, std::int32_t level) const {
		return difficulty == currentDifficulty && level == currentLevel;
	}
	// What a sweep plays; -1 before the first victory. The last level stays current, so it is never this one.
	std::int32_t lastClearedLevel() const { return currentLevel - 1; }
	// Empty slots are empty texts.
	std::vector<std::string> partyIds() const;
	void SetPartyIds(const std::vector<std::string>& uniqueIds);
	void CountAttempt(std::int32_t difficulty, std::int32_t level) { ++levelAttemptsByDifficulty[difficulty][level]; }
	// The best time stays. Levels before it that were never cleared get the largest time span.
	void RecordCompletionTime(std::int32_t difficulty, std::int32_t level, TimeSpan time);
	std::optional<TimeSpan> GetCompletionTime(std::int32_t difficulty, std::int32_t level) const;

	void List(Members& m);
};
