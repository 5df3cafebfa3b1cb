#pragma once

#include "game/player/IPlayerCacheReader.h"

namespace critters {

class PlayerStorage;

// Changes the player's progress in the cache. The gameplay service calls it before it sends the request to the backend.
class IPlayerCacheWriter : public IPlayerCacheReader {
public:
	virtual void SetCache(const PlayerStorage& playerStorage) = 0;
	virtual void SetProgressInLatestStage(std::int32_t progress) = 0;
	// Also changes the current stage, but not the selected one.
	virtual void SetHighestAchievedStage(const AreaIndex& stage) = 0;
	virtual void SetSelectedStage(const AreaIndex& stage) = 0;
	// Also changes the selected stage.
	virtual void SetCurrentStage(const AreaIndex& stage) = 0;
	virtual void SetServerId(const std::string& serverId) = 0;
};

} // namespace critters
