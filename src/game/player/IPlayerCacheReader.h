#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/campaign/StageProgress.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/time/DateTime.h"

namespace critters {

// Read access to the player's progress in the campaign.
class IPlayerCacheReader {
public:
	virtual ~IPlayerCacheReader() = default;
	virtual DateTime createdAt() const = 0;
	virtual const std::string& serverId() const = 0;
	virtual IEventBinder<std::int32_t>& progressInLatestStageBinder() const = 0;
	virtual IEventBinder<AreaIndex>& highestAchievedStageBinder() const = 0;
	virtual IEventBinder<AreaIndex>& currentStageBinder() const = 0;
	virtual IEventBinder<AreaIndex>& selectedStageBinder() const = 0;
	virtual IEventBinder<std::int8_t>& startingCharacterBinder() const = 0;
	virtual IEventBinder<std::string>& serverIdBinder() const = 0;
	virtual bool inTournament() const = 0;
	virtual bool IsInHighestAchievedStage() const = 0;

	std::int32_t progressInLatestStage() const { return progressInLatestStageBinder().value(); }
	bool isLatestStageComplete() const { return progressInLatestStage() >= StageProgress::Full; }
	const AreaIndex& highestAchievedStage() const { return highestAchievedStageBinder().value(); }
	const AreaIndex& currentStage() const { return currentStageBinder().value(); }
	std::int8_t startingCharacter() const { return startingCharacterBinder().value(); }
};

} // namespace critters
