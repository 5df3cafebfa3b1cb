#pragma once

#include "game/rules/RewardSource.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/tasks/Task.h"

#include <string>
#include <vector>

namespace critters {

class BackendBroker;
class CharacterFactory;
class CharacterInstance;
class CharacterRepository;
class CritterDexStorage;
class DataPersistenceService;
class Economy;
class InventoryStorage;
class Reward;
class RewardPack;
class RosterStorage;

// Applies rewards to the save. Backend clients call it before they mark the save as changed. Available once the save is
// ready.
class RewardApplier : public Owned, public IAsyncStartHook {
public:
	RewardApplier(const Economy& economy, CharacterFactory& characterFactory,
		const CharacterRepository& characterRepository, DataPersistenceService& dataService, BackendBroker& broker)
		: economy(economy),
		  characterFactory(characterFactory),
		  characterRepository(characterRepository),
		  dataService(dataService),
		  broker(broker) {}

	Task<> StartAsync(CancellationToken token) override;

	// Experience is shared among the given critters, or the party. Equipment that exceeds the limit of its set becomes
	// coins, unless allowExceedingSetLimit is true. Throws if the roster is full; the rewards before that are not
	// undone.
	void ApplyRewards(const RewardPack& rewards, RewardSource source, bool allowExceedingSetLimit = false,
		const std::vector<std::string>* partyMembers = nullptr);
	void AddCharacterToRoster(std::shared_ptr<CharacterInstance> characterInstance, RewardSource source);

private:
	void ApplyEquipment(const Reward& reward, RewardSource source, bool allowExceedingSetLimit);
	void ApplyCharacter(const Reward& reward, RewardSource source);
	void DistributeXp(std::int64_t xp, RewardSource source, const std::vector<std::string>* partyMembers);

	const Economy& economy;
	CharacterFactory& characterFactory;
	const CharacterRepository& characterRepository;
	DataPersistenceService& dataService;
	BackendBroker& broker;
	std::shared_ptr<InventoryStorage> inventoryStorage;
	std::shared_ptr<RosterStorage> rosterStorage;
	std::shared_ptr<CritterDexStorage> dexStorage;
};

} // namespace critters
