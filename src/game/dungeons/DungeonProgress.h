#pragma once

#include "base/Array.h"
#include "base/OrderedMap.h"
#include "base/TimeSpan.h"

#include <optional>
#include <string>
#include <vector>

class Members;

// How far the player has come in one dungeon; kept in the save.
struct DungeonProgress {
	static constexpr std::size_t PartySize = 5;

	bool unlocked = false;
	std::int32_t currentDifficulty = 0;
	std::int32_t currentLevel = 0;
	std::int32_t selectedLevel = 0;
	Array<std::optional<std::string>> selectedParty{std::vector<std::optional<std::string>>(PartySize)};
	OrderedMap<std::int32_t, std::vector<TimeSpan>> completionTimesByDifficulty; // by level
	OrderedMap<std::int32_t, OrderedMap<std::int32_t, std::int32_t>> levelAttemptsByDifficulty;

	std::optional<TimeSpan> GetCompletionTime(std::int32_t difficulty, std::int32_t level) const;

	void List(Members& m);
};
