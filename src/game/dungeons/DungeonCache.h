#pragma once

#include "game/dungeons/DungeonLevelId.h"
#include "game/dungeons/DungeonProgress.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/dungeons/IDungeonWriter.h"
#include "game/requests/BaseCache.h"
#include "game/save/storages/DungeonStorage.h"
#include "velmora/base/events/BindableEvent.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace critters {

// The cache of the dungeons: the player's progress in each one, and the current run.
class DungeonCache : public BaseCache, public IDungeonWriter {
public:
	DungeonCache() { DisposeWithCache(leaveDungeonEvent, dungeonProgressChangedEvent); }

	std::shared_ptr<const DungeonProgress> GetDungeonProgress(const std::string& dungeonId) const override;
	bool HasAnyDungeonUnlocked() const override;
	std::uint32_t totalDungeonsPlayed() const override { return totalDungeonsPlayed_; }
	IEventBinder<>& dungeonProgressChangedBinder() const override { return dungeonProgressChangedEvent; }
	Guid matchId() const override { return matchId_; }
	DungeonEntryMode entryMode() const override { return entryMode_; }
	const std::string& selectedDungeonId() const override { return selected.dungeonId; }
	std::int32_t selectedDungeonDifficulty() const override { return selected.difficulty; }
	std::int32_t selectedDungeonLevel() const override { return selected.level; }
	const std::vector<std::string>& selectedParty() const override { return selectedParty_; }
	const WaveRewards& waveRewards() const override { return waveRewards_; }
	bool dungeonFinished() const override { return dungeonFinished_; }
	IEventBinder<>& leaveDungeonBinder() const override { return leaveDungeonEvent; }
	DungeonResult result() const override { return result_; }

	void SetCache(const DungeonStorage& storage) override;
	void UnlockDungeon(const std::string& dungeonId, bool enabled) override;
	void SetDungeonProgress(
		const std::string& dungeonId, std::int32_t currentDifficulty, std::int32_t currentLevel) override;
	void SetSelectedLevel(const std::string& dungeonId, std::int32_t level) override;
	void SetSelectedDungeon(std::string dungeonId, std::int32_t difficulty, std::int32_t level,
		std::vector<std::string> party, WaveRewards rewards) override;
	void StartDungeon(DungeonEntryMode entryMode) override;
	void RecordCompletionTime(TimeSpan time) override;
	void LeaveDungeon() override;
	void SetDungeonResult(DungeonResult result) override { result_ = result; }
	void NotifyDungeonProgressChanged() override { dungeonProgressChangedEvent.Trigger(); }

private:
	OrderedMap<std::string, std::shared_ptr<DungeonProgress>> dungeonProgressMap;
	std::uint32_t totalDungeonsPlayed_ = 0;

	DungeonLevelId selected;
	Guid matchId_;
	DungeonEntryMode entryMode_{};
	DungeonResult result_{};
	bool dungeonFinished_ = false;
	std::vector<std::string> selectedParty_;
	WaveRewards waveRewards_;

	mutable BindableEvent<> leaveDungeonEvent;
	mutable BindableEvent<> dungeonProgressChangedEvent;
};

} // namespace critters
