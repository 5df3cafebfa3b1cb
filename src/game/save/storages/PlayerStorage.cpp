/*
 * Names the campaign progress fields for the save and adds two repairs to the plain copy from
 * another storage.
 */
#include "game/save/storages/PlayerStorage.h"

#include "game/rules/AppDateTime.h"

namespace critters {

void PlayerStorage::CopyFrom(const PlayerStorage& source) {
	// Must come first: it overwrites createdAt and both stages, so repairs made earlier would be
	// lost.
	BaseStorage::CopyFrom(source);
	if (createdAt == DateTime()) createdAt = AppDateTime::UtcNow();
	// Rebuilding from difficulty, area and level alone drops whatever else the copied index
	// carried.
	for (SecureAreaIndex* stage : {&highestAchievedStage, &currentStage}) {
		*stage = SecureAreaIndex(stage->difficulty, stage->area, stage->level);
	}
}

void PlayerStorage::List(Members& m) {
	m("ChosenStartingCharacter", chosenStartingCharacter);
	m("HighestAchievedStage", highestAchievedStage)("CurrentStage", currentStage);
	m("ProgressInLatestArea", progressInLatestArea);
	m("TotalWins", totalWins).Lenient()("ConsecutiveWins", consecutiveWins).Lenient();
	m("ConsecutiveLosses", consecutiveLosses).Lenient()("TrialNumber", trialNumber).Lenient();
	m("CreatedAt", createdAt)("ServerId", serverId);
}

} // namespace critters
