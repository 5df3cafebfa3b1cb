#pragma once

#include "base/collections/Array.h"
#include "base/collections/OrderedMap.h"
#include "base/time/TimeSpan.h"
#include "game/rules/Defines.h"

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

	std::optional<TimeSpan> GetCompletionTime(std::int32_t difficulty, std::int32_t level) const;

	void List(Members& m);
};
