#pragma once

#include "base/time/TimeSpan.h"
#include "game/dungeons/IDungeonReader.h"

#include <cstdint>
#include <string>
#include <vector>

class DungeonStorage;

// Changes the dungeons as the screens see them. Naming a locked dungeon throws ArgumentException.
class IDungeonWriter : public IDungeonReader {
public:
	virtual void SetCache(const DungeonStorage& storage) = 0;
	// Nothing happens for a dungeon that is unlocked already, or not enabled.
	virtual void UnlockDungeon(const std::string& dungeonId, bool enabled) = 0;
	// Also selects that level.
	virtual void SetDungeonProgress(
		const std::string& dungeonId, std::int32_t currentDifficulty, std::int32_t currentLevel) = 0;
	// For the next run. The save learns of it when that run starts.
	virtual void SetSelectedLevel(const std::string& dungeonId, std::int32_t level) = 0;
	virtual void SetSelectedDungeon(std::string dungeonId, std::int32_t difficulty, std::int32_t level,
		std::vector<std::string> party, WaveRewards rewards) = 0;
	// Both are about the selected level.
	virtual void StartDungeon(DungeonEntryMode entryMode) = 0;
	virtual void RecordCompletionTime(TimeSpan time) = 0;
	virtual void LeaveDungeon() = 0;
	virtual void SetDungeonResult(DungeonResult result) = 0;
	virtual void NotifyDungeonProgressChanged() = 0;
};
