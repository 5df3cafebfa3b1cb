#pragma once

#include "game/save/storages/BaseStorage.h"
#include "velmora/base/collections/OrderedMap.h"

#include <string>

namespace critters {

// The tutorials that the player has seen, and the one-time gifts that were used.
class TutorialStorage : public BaseStorage<TutorialStorage> {
public:
	NAMED(TutorialStorage);
	static constexpr std::int8_t Completed = 127;

	OrderedMap<std::string, std::int8_t> tutorials; // the last completed step
	bool freeSkillPurchased = false;
	bool freeBreeded = false;
	bool firstCritterCaptured = false;
	std::int32_t scriptedCrittersShown = 0;
	bool freeDungeonPlayed = false;
	bool evolutionConsumablesClaimed = false;
	std::int32_t farmTutorialPowerScore = 0;
	bool ftueCompleted = false;

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};

} // namespace critters
