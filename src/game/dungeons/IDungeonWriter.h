#pragma once

#include "game/dungeons/IDungeonReader.h"
#include "velmora/base/time/TimeSpan.h"

#include <cstdint>
#include <string>
#include <vector>

namespace critters {

class DungeonStorage;

// Changes the dungeons that the screens show. Naming a locked dungeon throws ArgumentException.
class IDungeonWriter : public IDungeonReader {
public:
	virtual void SetCache(const DungeonStorage& storage) = 0;
	// Does nothing when the dungeon is already unlocked, or disabled.
	virtual void UnlockDungeon(const std::string& dungeonId, bool enabled) = 0;
	// Also selects that level.
	virtual void SetDungeonProgress(
		const std::string& dungeonId, std::int32_t currentDifficulty, std::int32_t currentLevel) = 0;
	// Selects the level for the next run. It is saved when that run starts.
	virtual void SetSelectedLevel(const std::string& dungeonId, std::int32_t level) = 0;
	virtual void SetSelectedDungeon(std::string dungeonId, std::int32_t difficulty, std::int32_t level,
		std::vector<std::string> party, WaveRewards rewards) = 0;
	// Both apply to the selected level.
	virtual void StartDungeon(DungeonEntryMode entryMode) = 0;
	virtual void RecordCompletionTime(TimeSpan time) = 0;
	virtual void LeaveDungeon() = 0;
	virtual void SetDungeonResult(DungeonResult result) = 0;
	virtual void NotifyDungeonProgressChanged() = 0;
};

} // namespace critters
