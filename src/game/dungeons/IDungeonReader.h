#pragma once

#include "base/Enum.h"
#include "base/Guid.h"
#include "game/dungeons/DungeonProgress.h"

#include <memory>

class RewardPack;

// From where the player has entered a dungeon.
ENUM(DungeonEntryMode, Undefined, GameMode, StageSelection, PlayAgain, PlayNext, EditParty);

// The dungeon run that is selected or under way. Difficulties and levels count from 0.
class IDungeonReader {
public:
	virtual ~IDungeonReader() = default;
	virtual Guid matchId() const = 0;
	virtual DungeonEntryMode entryMode() const = 0;
	virtual const std::string& selectedDungeonId() const = 0;
	virtual std::int32_t selectedDungeonDifficulty() const = 0;
	virtual std::int32_t selectedDungeonLevel() const = 0;
	virtual const DungeonProgress& GetDungeonProgress(const std::string& dungeonId) const = 0;
	// Of the run so far.
	virtual const std::vector<std::shared_ptr<RewardPack>>& waveRewards() const = 0;
};
