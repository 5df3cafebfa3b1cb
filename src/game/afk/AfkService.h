#pragma once

#include "base/collections/OrderedSet.h"
#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"

#include <cstdint>
#include <memory>
#include <string>

class Economy;
class IAfkClient;
class IAfkRewardsWriter;
class IBrokerWriter;
class RewardPack;
class RewardsFactory;

// Looks up what was earned while the player was away each time the game comes back, and collects it. The player may
// sell relics instead of taking them; the popup pays their price into the wallet as each one is marked.
class AfkService : public BaseService, public IInitializableFeature {
public:
	AfkService(ServiceContext& context, const Economy& economy, IAfkClient& afkClient, IAfkRewardsWriter& afkCache,
		RewardsFactory& rewardsFactory, IBrokerWriter& broker)
		: BaseService("AfkService", context),
		  economy(economy),
		  afkClient(afkClient),
		  afkCache(afkCache),
		  rewardsFactory(rewardsFactory),
		  broker(broker) {}

	void Initialize() override;

	// The outcome shows in the cache.
	void CheckAfkRewards() { LoadAfkRewards().Forget(); }
	// Collects. The caller presents the pack and applies it to the caches; it lacks the price of the relics sold, which
	// the wallet shows already.
	std::shared_ptr<RewardPack> GetAfkRewardPack(const OrderedSet<std::string>& equipmentsToSell);
	// Takes that price back, when the popup closes without collecting.
	void RevertSoldEquipment(std::int64_t accumulatedSoftCurrency);

private:
	Task<> LoadAfkRewards();

	const Economy& economy;
	IAfkClient& afkClient;
	IAfkRewardsWriter& afkCache;
	RewardsFactory& rewardsFactory;
	IBrokerWriter& broker;
};
