#pragma once

#include "game/afk/IAfkClient.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/requests/BaseResponse.h"
#include "game/requests/IClient.h"
#include "game/rewards/RewardPack.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/Owned.h"
#include "velmora/base/events/BindToken.h"
#include "velmora/base/time/SystemClock.h"

#include <cstdint>
#include <memory>
#include <string>

namespace critters {

class AreasManager;
class DataPersistenceService;
class DifficultyManager;
class Economy;
class EquipmentFactory;
class PlayerStorage;
class RewardApplier;
class RewardsFactory;
class TutorialStorage;
struct AreaIndex;

// Calculates idle rewards on this device. It measures how long the game was not played and credits what the party farms
// in that time at its current stage. The rewards add up in the save until they are collected. Nothing is earned before
// the first-time user experience is complete.
//
// The save itself tells when it was last played. So a copy from another device pays no time that was played there.
class OfflineAfkClient : public Owned, public IAfkClient, public IClient, public IDisposable {
public:
	// A longer absence is credited as this one.
	static constexpr double MaximumSeconds = 4 * 3600;

	OfflineAfkClient(const Economy& economy, DataPersistenceService& dataService, RewardsFactory& rewardsFactory,
		const AreasManager& areasManager, const EquipmentFactory& equipmentFactory, RewardApplier& rewardApplier,
		const DifficultyManager& difficultyManager)
		: economy(economy),
		  dataService(dataService),
		  rewardsFactory(rewardsFactory),
		  areasManager(areasManager),
		  equipmentFactory(equipmentFactory),
		  rewardApplier(rewardApplier),
		  difficultyManager(difficultyManager) {}

	Task<> Initialize(CancellationToken cancellation) override;
	bool isAbsenceOpen() const override { return isAbsenceOpen_; }
	Task<BaseResponse<std::shared_ptr<InventoryStorage>>> GetAfkRewards(CancellationToken) override;
	Task<BaseResponse<std::shared_ptr<RewardPack>>> CollectAfkRewards(
		const OrderedSet<std::string>& itemsToSell, CancellationToken) override;
	void Dispose() override;

private:
	void OnAppStateChanged(ApplicationState state);
	void Return();
	Task<> NotePlaying(CancellationToken cancellation);
	void NoteTime();
	void EvaluateAfkTime();
	void Credit(double secondsAway, const AreaIndex& stage);
	void CreditRelics(double secondsAway, const AreaIndex& stage, float relicsPerHour);
	void AddFarmItem(ItemType type, std::int64_t amount);

	const Economy& economy;
	DataPersistenceService& dataService;
	RewardsFactory& rewardsFactory;
	const AreasManager& areasManager;
	const EquipmentFactory& equipmentFactory;
	RewardApplier& rewardApplier;
	const DifficultyManager& difficultyManager;

	std::shared_ptr<PlayerStorage> playerStorage;
	std::shared_ptr<InventoryStorage> inventoryStorage;
	std::shared_ptr<TutorialStorage> tutorialStorage;
	Token applicationPauseListener;
	bool isPlaying = false;
	bool isAbsenceOpen_ = false; // not credited yet
	Stopwatch sinceNote;
};

} // namespace critters
