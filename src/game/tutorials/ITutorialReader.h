#pragma once

#include "velmora/base/events/BindableEvent.h"

#include <cstdint>
#include <string>

namespace critters {

// The player's progress in the tutorials, and which one-time gifts are used up. Each tutorial has a key and a step,
// which starts at 0 and whose meaning depends on the tutorial.
class ITutorialReader {
public:
	static constexpr std::int8_t UnknownStep = -1;
	static constexpr std::int8_t CompletedStep = 127;

	virtual ~ITutorialReader() = default;

	virtual bool freeSkillPurchased() const = 0;
	virtual bool freeBreeded() const = 0;
	virtual bool firstCritterCaptured() const = 0;
	virtual bool freeDungeonPlayed() const = 0;
	virtual bool evolutionConsumablesClaimed() const = 0;
	// The party's power when the farming tutorial was shown.
	virtual std::int32_t farmTutorialPowerScore() const = 0;

	// Adds the tutorial at step 0 if it is unknown.
	virtual IEventBinder<std::int8_t>& GetTutorialBinder(const std::string& tutorialId) = 0;
	virtual IEventBinder<>& GetTutorialCompleteBinder(const std::string& tutorialId) = 0;
	// UnknownStep if the tutorial has not started yet.
	virtual std::int8_t GetTutorialStep(const std::string& tutorialId) const = 0;
	virtual bool IsTutorialDone(const std::string& tutorialId) const = 0;
};

} // namespace critters
