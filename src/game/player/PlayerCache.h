#pragma once

#include "game/player/IPlayerCacheWriter.h"
#include "game/requests/BaseCache.h"

namespace critters {

// The cache for the player's progress.
class PlayerCache : public BaseCache, public IPlayerCacheWriter {
public:
	PlayerCache();

	DateTime createdAt() const override { return createdAt_; }
	const std::string& serverId() const override { return serverId_.value(); }
	IEventBinder<std::int32_t>& progressInLatestStageBinder() const override { return progressInLatestStage_; }
	IEventBinder<AreaIndex>& highestAchievedStageBinder() const override { return highestAchievedStage_; }
	IEventBinder<AreaIndex>& currentStageBinder() const override { return currentStage_; }
	IEventBinder<AreaIndex>& selectedStageBinder() const override { return selectedStage_; }
	IEventBinder<std::int8_t>& startingCharacterBinder() const override { return startingCharacter_; }
	IEventBinder<std::string>& serverIdBinder() const override { return serverId_; }
	bool inTournament() const override;
	bool IsInHighestAchievedStage() const override;

	bool IsNewGame() const { return startingCharacter() < 0; }
	bool IsHighestAchievedArea(const AreaIndex& stage) const { return stage == highestAchievedStage(); }
	// 100 for every stage except the highest.
	std::int32_t ProgressInArea(const AreaIndex& stage) const;

	void SetCache(const PlayerStorage& playerStorage) override;
	void SetProgressInLatestStage(std::int32_t progress) override { progressInLatestStage_.Set(progress); }
	void SetHighestAchievedStage(const AreaIndex& stage) override;
	void SetSelectedStage(const AreaIndex& stage) override { selectedStage_.Set(stage); }
	void SetCurrentStage(const AreaIndex& stage) override;
	void SetServerId(const std::string& serverId) override { serverId_.Set(serverId); }

private:
	mutable BindableEvent<std::int32_t> progressInLatestStage_;
	mutable BindableEvent<AreaIndex> highestAchievedStage_;
	mutable BindableEvent<AreaIndex> currentStage_;
	mutable BindableEvent<AreaIndex> selectedStage_;
	mutable BindableEvent<std::int8_t> startingCharacter_;
	mutable BindableEvent<std::string> serverId_;
	DateTime createdAt_;
};

} // namespace critters
