/*
 * Keeps tutorial steps and one-time flags in memory. Each tutorial can have two events, one that
 * holds its step and one for its completion, and both are created on first use, so listeners may
 * bind before the save is copied in.
 */
#include "game/tutorials/TutorialCache.h"

#include "game/tutorials/ITutorialReader.h"

namespace critters {

// SetCache copies steps without conversion, so both constants must agree.
static_assert(ITutorialReader::CompletedStep == TutorialStorage::Completed);

template<class T>
BindableEvent<T>& TutorialCache::GetOrCreate(Events<T>& events, const std::string& tutorialId) {
	auto& event = events[tutorialId];
	if (!event) {
		event = std::make_shared<BindableEvent<T>>();
		disposables.Add(event);
	}
	return *event;
}

BindableEvent<std::int8_t>& TutorialCache::StepOf(const std::string& tutorialId) {
	return GetOrCreate(tutorials, tutorialId);
}

IEventBinder<>& TutorialCache::GetTutorialCompleteBinder(const std::string& tutorialId) {
	return GetOrCreate(tutorialCompleteBinders, tutorialId);
}

std::int8_t TutorialCache::GetTutorialStep(const std::string& tutorialId) const {
	// Find does not add an entry, so asking for an unknown tutorial leaves it unknown.
	const auto* step = tutorials.Find(tutorialId);
	return step ? (*step)->value() : UnknownStep;
}

bool TutorialCache::IsTutorialDone(const std::string& tutorialId) const {
	return GetTutorialStep(tutorialId) == CompletedStep;
}

void TutorialCache::SetCache(const TutorialStorage& storage) {
	// Tutorials that the save does not contain keep their present step.
	for (const auto& [tutorialId, step] : storage.tutorials) SetTutorialStep(tutorialId, step);
	freeSkillPurchased_ = storage.freeSkillPurchased;
	freeBreeded_ = storage.freeBreeded;
	firstCritterCaptured_ = storage.firstCritterCaptured;
	freeDungeonPlayed_ = storage.freeDungeonPlayed;
	evolutionConsumablesClaimed_ = storage.evolutionConsumablesClaimed;
	farmTutorialPowerScore_ = storage.farmTutorialPowerScore;
}

void TutorialCache::CompleteTutorial(const std::string& tutorialId) {
	// Comes first, so that listeners of the completion event already find the tutorial done.
	SetTutorialStep(tutorialId, CompletedStep);
	GetOrCreate(tutorialCompleteBinders, tutorialId).Trigger();
}

} // namespace critters
