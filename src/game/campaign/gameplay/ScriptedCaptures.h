#pragma once

#include "velmora/base/Owned.h"

#include <cstdint>
#include <memory>
#include <string>

namespace critters {

class CharacterFactory;
class CharacterInstance;
class DataPersistenceService;
class IRemoteConfig;
class TutorialStorage;
struct AreaIndex;

// The scripted wild critters for new players, which replace random captures at first. They depend on the chosen starter
// and include both genders, so that the first breeding is possible.
class ScriptedCaptures : public Owned {
public:
	// The index of the wave that a scripted capture replaces.
	static constexpr std::int32_t WaveIndex = 1;

	ScriptedCaptures(
		DataPersistenceService& dataService, CharacterFactory& characterFactory, const IRemoteConfig& remoteConfig)
		: dataService(dataService), characterFactory(characterFactory), remoteConfig(remoteConfig) {}

	// Returns a new critter for this stage, or null. The first one is offered again until it is captured; the others
	// until they have been met.
	std::shared_ptr<CharacterInstance> TryCreate(const AreaIndex& stage);
	// Also for a stage that was passed without a fight against its critter.
	static void MarkAsMet(TutorialStorage& tutorial, const AreaIndex& stage);
	// The share of its health with which the critter of this stage begins.
	static float HealthAt(const AreaIndex& stage);
	// Random captures begin only after the scripted ones are over.
	bool isOver() const;

	static std::string GetFtueCapturableCharacterId(std::int32_t step, const std::string& starterId);

private:
	std::shared_ptr<CharacterInstance> CreateCritter(std::int32_t step) const;

	DataPersistenceService& dataService;
	CharacterFactory& characterFactory;
	const IRemoteConfig& remoteConfig;
};

} // namespace critters
