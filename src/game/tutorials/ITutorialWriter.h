#pragma once

#include "game/tutorials/ITutorialReader.h"

#include <cstdint>
#include <string>

namespace critters {

class TutorialStorage;

// Changes the progress of tutorials and the one-time gifts in the cache.
class ITutorialWriter : public ITutorialReader {
public:
	virtual void SetCache(const TutorialStorage& storage) = 0;
	virtual void SetTutorialStep(const std::string& tutorialId, std::int8_t step) = 0;
	// Raises the completion event, even if the tutorial was already complete.
	virtual void CompleteTutorial(const std::string& tutorialId) = 0;
	virtual void SetFreeSkillPurchased() = 0;
	virtual void SetFirstCritterCaptured() = 0;
	virtual void SetFreeBreedClaimed() = 0;
	virtual void SetFreeDungeonEntryClaimed() = 0;
	virtual void SetFarmTutorialPowerScore(std::int32_t powerScore) = 0;
	virtual void SetEvolutionConsumablesClaimed() = 0;
};

} // namespace critters
