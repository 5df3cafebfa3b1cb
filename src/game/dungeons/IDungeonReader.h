#pragma once

#include "base/Enum.h"
#include "base/Guid.h"
#include "base/events/BindableEvent.h"
#include "game/dungeons/DungeonProgress.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class RewardPack;

// From where the player has entered a dungeon.
ENUM(DungeonEntryMode, Undefined, GameMode, StageSelection, PlayAgain, PlayNext, EditParty);
// How the last run has ended, until the player has been told.
ENUM(DungeonResult, None, Victory, Defeat);

// How far the player has come in each dungeon, and the run that is selected or under way. Difficulties and levels count
// from 0.
class IDungeonReader {
public:
	using WaveRewards = std::vector<std::shared_ptr<RewardPack>>;

	virtual ~IDungeonReader() = default;

	// Null while the dungeon is locked.
	virtual std::shared_ptr<const DungeonProgress> GetDungeonProgress(const std::string& dungeonId) const = 0;
	virtual bool HasAnyDungeonUnlocked() const = 0;
	virtual std::uint32_t totalDungeonsPlayed() const = 0;
	virtual IEventBinder<>& dungeonProgressChangedBinder() const = 0;

	virtual Guid matchId() const = 0;
	virtual DungeonEntryMode entryMode() const = 0;
	virtual const std::string& selectedDungeonId() const = 0;
	virtual std::int32_t selectedDungeonDifficulty() const = 0;
	virtual std::int32_t selectedDungeonLevel() const = 0;
	// Unique ids by slot; empty slots are empty texts.
	virtual const std::vector<std::string>& selectedParty() const = 0;
	// One pack for each wave, drawn when the run began.
	virtual const WaveRewards& waveRewards() const = 0;
	// The player has left the run.
	virtual bool dungeonFinished() const = 0;
	virtual IEventBinder<>& leaveDungeonBinder() const = 0;
	virtual DungeonResult result() const = 0;
};
