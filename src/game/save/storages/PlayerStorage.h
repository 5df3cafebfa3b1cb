#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/save/storages/BaseStorage.h"
#include "velmora/base/time/DateTime.h"

#include <optional>
#include <string>

namespace critters {

// The player's progress in the campaign.
class PlayerStorage : public BaseStorage<PlayerStorage> {
public:
	NAMED(PlayerStorage);

	std::int8_t chosenStartingCharacter = -1; // index of the starter critter; negative until one is chosen
	SecureAreaIndex highestAchievedStage;
	SecureAreaIndex currentStage;
	std::int32_t progressInLatestArea = 0;
	std::uint32_t totalWins = 0;
	std::uint32_t consecutiveWins = 0;
	std::uint32_t consecutiveLosses = 0;
	std::uint32_t trialNumber = 0;
	DateTime createdAt;
	// The player's cohort: it selects the weekly or tournament leaderboards.
	std::optional<std::string> serverId;

	bool saveOnCloud() const override { return true; }
	using BaseStorage::CopyFrom;
	// Resets the flags of the stages. If there is no creation date, the present time is used.
	void CopyFrom(const PlayerStorage& source) override;

	void List(Members& m);
};

} // namespace critters
