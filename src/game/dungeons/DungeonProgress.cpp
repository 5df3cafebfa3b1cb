#include "game/dungeons/DungeonProgress.h"

#include "velmora/base/records/Members.h"

namespace critters {

std::shared_ptr<DungeonProgress> DungeonProgress::NewlyUnlocked() {
	auto progress = std::make_shared<DungeonProgress>();
	progress->unlocked = true;
	progress->selectedParty.clear();
	progress->completionTimesByDifficulty.Set(0, {});
	return progress;
}

std::vector<std::string> DungeonProgress::partyIds() const {
	std::vector<std::string> uniqueIds;
	for (const auto& member : selectedParty) uniqueIds.push_back(member.value_or(""));
	return uniqueIds;
}

void DungeonProgress::SetPartyIds(const std::vector<std::string>& uniqueIds) {
	selectedParty.clear();
	for (const std::string& id : uniqueIds) selectedParty.push_back(id.empty() ? std::nullopt : std::optional(id));
}

void DungeonProgress::RecordCompletionTime(std::int32_t difficulty, std::int32_t level, TimeSpan time) {
	std::vector<TimeSpan>& times = completionTimesByDifficulty[difficulty];
	if (level >= std::ssize(times)) times.resize(level + 1, TimeSpan::MaxValue);
	times.at(level) = std::min(times.at(level), time);
}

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

} // namespace critters
