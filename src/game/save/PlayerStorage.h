#pragma once

#include "base/time/DateTime.h"
#include "game/campaign/AreaIndex.h"
#include "game/save/BaseStorage.h"

#include <optional>
#include <string>

// How far the player has come in the campaign.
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
	// Names the leaderboards that the player takes part in: those of a week, or of a tournament.
	std::optional<std::string> serverId;

	bool saveOnCloud() const override { return true; }
	using BaseStorage::CopyFrom;
	// Stages lose their flags, and a save that never had a creation date gets the present time.
	void CopyFrom(const PlayerStorage& source) override;

	void List(Members& m);
};
