#pragma once

#include "base/Owned.h"

#include <cstdint>
#include <memory>
#include <string>

class CharacterFactory;
class CharacterInstance;
class DataPersistenceService;
class IRemoteConfig;
struct AreaIndex;

// The wild critters that a new player meets by script instead of by chance. They suit the chosen starter and come in
// both genders, so that the first breeding is possible.
class ScriptedCaptures : public Owned {
public:
	// They take the place of this wave of a batch.
	static constexpr std::int32_t WaveIndex = 1;

	ScriptedCaptures(
		DataPersistenceService& dataService, CharacterFactory& characterFactory, const IRemoteConfig& remoteConfig)
		: dataService(dataService), characterFactory(characterFactory), remoteConfig(remoteConfig) {}

	// The critter that is due at a stage, or null. The first one returns until it is captured; the save counts each of
	// the others as shown.
	std::shared_ptr<CharacterInstance> TryTake(const AreaIndex& stage);
	// Only then do wild critters appear by chance.
	bool isOver() const;

	static std::string GetFtueCapturableCharacterId(std::int32_t step, const std::string& starterId);

private:
	std::shared_ptr<CharacterInstance> CreateCritter(std::int32_t step) const;

	DataPersistenceService& dataService;
	CharacterFactory& characterFactory;
	const IRemoteConfig& remoteConfig;
};
