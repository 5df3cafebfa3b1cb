#include "game/dungeons/DungeonProgress.h"

#include "base/records/Members.h"

std::optional<TimeSpan> DungeonProgress::GetCompletionTime(std::int32_t difficulty, std::int32_t level) const {
	const std::vector<TimeSpan>* times = completionTimesByDifficulty.Find(difficulty);
	const auto index = static_cast<std::size_t>(level);
	return times && index < times->size() ? std::optional((*times)[index]) : std::nullopt;
}

void DungeonProgress::List(Members& m) {
	m("Unlocked", unlocked)("CurrentDifficulty", currentDifficulty)("CurrentLevel", currentLevel);
	m("SelectedLevel", selectedLevel)("SelectedParty", selectedParty);
	m("CompletionTimesByDifficulty", completionTimesByDifficulty);
	m("LevelAttemptsByDifficulty", levelAttemptsByDifficulty);
}
