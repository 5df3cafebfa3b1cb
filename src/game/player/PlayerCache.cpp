#include "game/player/PlayerCache.h"

#include "game/campaign/StageProgress.h"
#include "game/rules/Defines.h"
#include "game/save/storages/PlayerStorage.h"

namespace critters {

PlayerCache::PlayerCache() {
	DisposeWithCache(
		progressInLatestStage_, highestAchievedStage_, currentStage_, selectedStage_, startingCharacter_, serverId_);
}

bool PlayerCache::inTournament() const { return !serverId().empty() && serverId() == Defines::TournamentCode(); }

bool PlayerCache::IsInHighestAchievedStage() const { return currentStage() == highestAchievedStage(); }

std::int32_t PlayerCache::ProgressInArea(const AreaIndex& stage) const {
	return IsHighestAchievedArea(stage) ? progressInLatestStage() : StageProgress::Full;
}

void PlayerCache::SetCache(const PlayerStorage& playerStorage) {
	progressInLatestStage_.Set(playerStorage.progressInLatestArea);
	highestAchievedStage_.Set(playerStorage.highestAchievedStage);
	currentStage_.Set(playerStorage.currentStage);
	selectedStage_.Set(playerStorage.currentStage);
	startingCharacter_.Set(playerStorage.chosenStartingCharacter);
	serverId_.Set(playerStorage.serverId.value_or(""));
	createdAt_ = playerStorage.createdAt;
}

void PlayerCache::SetHighestAchievedStage(const AreaIndex& stage) {
	highestAchievedStage_.Set(stage);
	currentStage_.Set(stage);
}

void PlayerCache::SetCurrentStage(const AreaIndex& stage) {
	currentStage_.Set(stage);
	selectedStage_.Set(stage);
}

} // namespace critters
