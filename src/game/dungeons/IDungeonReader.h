#pragma once

#include "game/dungeons/DungeonProgress.h"
#include "velmora/base/Enum.h"
#include "velmora/base/Guid.h"
#include "velmora/base/events/BindableEvent.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace critters {

class RewardPack;

// How the player entered a dungeon.
ENUM(DungeonEntryMode, Undefined, GameMode, StageSelection, PlayAgain, PlayNext, EditParty);
// The outcome of the last run, until it has been shown to the player.
ENUM(DungeonResult, None, Victory, Defeat);

// Read access to the player's progress in each dungeon, and to the run that is selected or in progress. Difficulties
// and levels count from 0.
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
	// One unique id per slot; an empty slot has an empty id.
	virtual const std::vector<std::string>& selectedParty() const = 0;
	// One pack for each wave, drawn when the run started.
	virtual const WaveRewards& waveRewards() const = 0;
	// True once the player has left the run.
	virtual bool dungeonFinished() const = 0;
	virtual IEventBinder<>& leaveDungeonBinder() const = 0;
	virtual DungeonResult result() const = 0;
};

} // namespace critters
