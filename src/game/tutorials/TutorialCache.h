/*
 * Holds the player's tutorial state for quick reading and for listeners. Steps live in events that
 * others can bind to, whereas the flags and the power score are plain values that notify nobody. A
 * flag's own setter only turns it on; SetCache overwrites them all with the values of the save.
 * Nothing is saved from here.
 */
#pragma once

#include "game/requests/BaseCache.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/tutorials/ITutorialWriter.h"
#include "velmora/base/events/BindableEvent.h"

#include <cstdint>
#include <memory>
#include <string>

namespace critters {

// The cache for the progress of tutorials and the one-time gifts.
class TutorialCache : public BaseCache, public ITutorialWriter {
public:
	bool freeSkillPurchased() const override { return freeSkillPurchased_; }
	bool freeBreeded() const override { return freeBreeded_; }
	bool firstCritterCaptured() const override { return firstCritterCaptured_; }
	bool freeDungeonPlayed() const override { return freeDungeonPlayed_; }
	bool evolutionConsumablesClaimed() const override { return evolutionConsumablesClaimed_; }
	std::int32_t farmTutorialPowerScore() const override { return farmTutorialPowerScore_; }
	IEventBinder<std::int8_t>& GetTutorialBinder(const std::string& tutorialId) override { return StepOf(tutorialId); }
	IEventBinder<>& GetTutorialCompleteBinder(const std::string& tutorialId) override;
	std::int8_t GetTutorialStep(const std::string& tutorialId) const override;
	bool IsTutorialDone(const std::string& tutorialId) const override;

	void SetCache(const TutorialStorage& storage) override;
	void SetTutorialStep(const std::string& tutorialId, std::int8_t step) override { StepOf(tutorialId).Set(step); }
	void CompleteTutorial(const std::string& tutorialId) override;
	void SetFreeSkillPurchased() override { freeSkillPurchased_ = true; }
	void SetFirstCritterCaptured() override { firstCritterCaptured_ = true; }
	void SetFreeBreedClaimed() override { freeBreeded_ = true; }
	void SetFreeDungeonEntryClaimed() override { freeDungeonPlayed_ = true; }
	void SetFarmTutorialPowerScore(std::int32_t powerScore) override { farmTutorialPowerScore_ = powerScore; }
	void SetEvolutionConsumablesClaimed() override { evolutionConsumablesClaimed_ = true; }

private:
	// The events are held by pointer, so a reference to one stays valid when other tutorials are
	// added to the map.
	template<class T>
	using Events = OrderedMap<std::string, std::shared_ptr<BindableEvent<T>>>; // keyed by tutorial

	// The body is in the source file, so inline code in this header has to go through StepOf.
	template<class T>
	BindableEvent<T>& GetOrCreate(Events<T>& events, const std::string& tutorialId);
	BindableEvent<std::int8_t>& StepOf(const std::string& tutorialId);

	// A tutorial has no entry here until its step is first set or its binder is requested.
	Events<std::int8_t> tutorials;
	// Only CompleteTutorial triggers these. Reaching step 127 through SetTutorialStep or SetCache
	// does not.
	Events<void> tutorialCompleteBinders;
	bool freeSkillPurchased_ = false;
	bool freeBreeded_ = false;
	bool firstCritterCaptured_ = false;
	bool freeDungeonPlayed_ = false;
	bool evolutionConsumablesClaimed_ = false;
	// Stays 0 until a score is set or copied from the save.
	std::int32_t farmTutorialPowerScore_ = 0;
};

} // namespace critters
