#include "game/dungeons/DungeonCache.h"

#include "velmora/base/Guid.h"
#include "velmora/base/time/TimeSpan.h"

#include <algorithm>

namespace critters {

std::shared_ptr<const DungeonProgress> DungeonCache::GetDungeonProgress(const std::string& dungeonId) const {
	return dungeonProgressMap.ValueOr(dungeonId, nullptr);
}

bool DungeonCache::HasAnyDungeonUnlocked() const {
	return std::ranges::any_of(
		dungeonProgressMap, [](const auto& entry) { return entry.value && entry.value->unlocked; });
}

void DungeonCache::SetCache(const DungeonStorage& storage) {
	dungeonProgressMap = storage.dungeonProgressMap;
	totalDungeonsPlayed_ = storage.totalDungeonsPlayed;
}

void DungeonCache::UnlockDungeon(const std::string& dungeonId, bool enabled) {
	if (enabled && !GetDungeonProgress(dungeonId)) dungeonProgressMap.Set(dungeonId, DungeonProgress::NewlyUnlocked());
}

void DungeonCache::SetDungeonProgress(
	const std::string& dungeonId, std::int32_t currentDifficulty, std::int32_t currentLevel) {
	DungeonProgress& progress = *dungeonProgressMap.At(dungeonId);
	progress.currentDifficulty = currentDifficulty;
	progress.currentLevel = currentLevel;
	progress.selectedLevel = currentLevel;
}

void DungeonCache::SetSelectedLevel(const std::string& dungeonId, std::int32_t level) {
	dungeonProgressMap.At(dungeonId)->selectedLevel = level;
}

void DungeonCache::SetSelectedDungeon(std::string dungeonId, std::int32_t difficulty, std::int32_t level,
	std::vector<std::string> party, WaveRewards rewards) {
	DungeonProgress& progress = *dungeonProgressMap.At(dungeonId);
	progress.SetPartyIds(party);
	progress.selectedLevel = level;
	selected = {std::move(dungeonId), difficulty, level};
	selectedParty_ = std::move(party);
	waveRewards_ = std::move(rewards);
	dungeonFinished_ = false;
}

void DungeonCache::StartDungeon(DungeonEntryMode entryMode) {
	dungeonProgressMap.At(selected.dungeonId)->CountAttempt(selected.difficulty, selected.level);
	++totalDungeonsPlayed_;
	matchId_ = Guid::New();
	entryMode_ = entryMode;
}

void DungeonCache::RecordCompletionTime(TimeSpan time) {
	dungeonProgressMap.At(selected.dungeonId)->RecordCompletionTime(selected.difficulty, selected.level, time);
}

void DungeonCache::LeaveDungeon() {
	leaveDungeonEvent.Trigger();
	dungeonFinished_ = true;
}

} // namespace critters
