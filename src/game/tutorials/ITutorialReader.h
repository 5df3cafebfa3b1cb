#pragma once

#include "base/events/BindableEvent.h"

#include <cstdint>
#include <string>

// What the player has already learnt, and which of the free first tries are spent. A tutorial has a key and moves
// through steps from 0 on, whose meaning is its own.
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
	// The party's power when farming was explained.
	virtual std::int32_t farmTutorialPowerScore() const = 0;

	// Asking for the binder of an unknown tutorial enters it at step 0.
	virtual IEventBinder<std::int8_t>& GetTutorialBinder(const std::string& tutorialId) = 0;
	virtual IEventBinder<>& GetTutorialCompleteBinder(const std::string& tutorialId) = 0;
	// UnknownStep for a tutorial that was never entered.
	virtual std::int8_t GetTutorialStep(const std::string& tutorialId) const = 0;
	virtual bool IsTutorialDone(const std::string& tutorialId) const = 0;
};
