#include "game/campaign/gameplay/ScriptedCaptures.h"

#include "game/campaign/AreaIndex.h"
#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/Gender.h"
#include "game/data/IRemoteConfig.h"
#include "game/logging/AppLogger.h"
#include "game/rules/RewardSource.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "velmora/base/text/Format.h"

#include <algorithm>
#include <array>

namespace critters {

namespace {

constexpr std::array<std::string_view, 3> Starters{"chicken", "hedgehog", "camel"};
constexpr const char* FallbackSpecies = "axolotl";

struct Step {
	AreaIndex stage;
	Gender gender;
	std::array<const char*, Starters.size()> species; // one for each starter; a single entry applies to all
	float health = 1; // the share with which it begins; a strong one would outlast the timer
};

constexpr std::array<Step, 5> Steps{{
	{{0, 0, 1}, Gender::Female, {"rat", "rat", "axolotl"}},
	{{0, 0, 3}, Gender::Female, {"pig", "duck", "goat"}},
	{{0, 0, 5}, Gender::Male, {"goat", "pig", "duck"}},
	{{0, 1, 0}, Gender::Male, {"bat"}},
	{{0, 1, 3}, Gender::Female, {"polarbear"}, 0.25F},
}};
constexpr std::int32_t LastStep = Steps.size() - 1;

// If the feature flag improvedCollectionFtue is off, there is only this scripted capture.
constexpr AreaIndex SingleCaptureStage{0, 0, 2};

// Beyond the last step if the stage has none.
std::int32_t StepAt(const AreaIndex& stage) {
	return static_cast<std::int32_t>(std::ranges::find(Steps, stage, &Step::stage) - Steps.begin());
}

} // namespace

std::shared_ptr<CharacterInstance> ScriptedCaptures::TryCreate(const AreaIndex& stage) {
	const TutorialStorage& tutorial = *dataService.Load<TutorialStorage>();
	if (!remoteConfig.featureFlags().improvedCollectionFtue) {
		if (stage != SingleCaptureStage || tutorial.firstCritterCaptured) return nullptr;
		return characterFactory.CreateFTUECapturableCritter();
	}

	const std::int32_t step = StepAt(stage);
	if (step == 0) return tutorial.firstCritterCaptured ? nullptr : CreateCritter(step);
	if (step > LastStep || tutorial.scriptedCrittersShown >= step) return nullptr;
	return CreateCritter(step);
}

void ScriptedCaptures::MarkAsMet(TutorialStorage& tutorial, const AreaIndex& stage) {
	const std::int32_t step = StepAt(stage);
	if (step <= LastStep) tutorial.scriptedCrittersShown = std::max(tutorial.scriptedCrittersShown, step);
}

float ScriptedCaptures::HealthAt(const AreaIndex& stage) {
	const std::int32_t step = StepAt(stage);
	return step > LastStep ? 1 : Steps[step].health;
}

bool ScriptedCaptures::isOver() const {
	const TutorialStorage& tutorial = *dataService.Load<TutorialStorage>();
	if (remoteConfig.featureFlags().improvedCollectionFtue) return tutorial.scriptedCrittersShown >= LastStep;
	return tutorial.ftueCompleted;
}

std::shared_ptr<CharacterInstance> ScriptedCaptures::CreateCritter(std::int32_t step) const {
	const std::string starterId = dataService.Load<RosterStorage>()->startingCharacterId.value_or("");
	auto critter = characterFactory.InstantiateCharacter(
		GetFtueCapturableCharacterId(step, starterId), RewardSource::CharacterCapture);
	critter->SetGender(Steps[step].gender);
	return critter;
}

std::string ScriptedCaptures::GetFtueCapturableCharacterId(std::int32_t step, const std::string& starterId) {
	if (step > LastStep) {
		AppLogger::Error(
			Format("GetFtueCapturableCharacterId: Unknown ftue step: {0} for base character id: {1}", step, starterId));
		return FallbackSpecies;
	}
	const auto& species = Steps[std::max(step, 0)].species;
	if (!species[1]) return species[0];

	const auto starter = std::ranges::find(Starters, starterId);
	if (starter != Starters.end()) return species[starter - Starters.begin()];
	AppLogger::Error("GetFtueCapturableCharacterId: Unknown base character id: " + starterId);
	return FallbackSpecies;
}

} // namespace critters
