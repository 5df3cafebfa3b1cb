#pragma once

#include "game/player/IPlayerCacheReader.h"

class PlayerStorage;

// Moves the player on, as the screens see it. The gameplay service does so before it asks the backend.
class IPlayerCacheWriter : public IPlayerCacheReader {
public:
	virtual void SetCache(const PlayerStorage& playerStorage) = 0;
	virtual void SetProgressInLatestStage(std::int32_t progress) = 0;
	// The stage being played moves too, the selected one does not.
	virtual void SetHighestAchievedStage(const AreaIndex& stage) = 0;
	virtual void SetSelectedStage(const AreaIndex& stage) = 0;
	// Also selects it.
	virtual void SetCurrentStage(const AreaIndex& stage) = 0;
	virtual void SetServerId(const std::string& serverId) = 0;
};
