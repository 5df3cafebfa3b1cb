#pragma once

#include "game/requests/BaseService.h"
#include "game/rules/IInitializableFeature.h"
#include "velmora/base/collections/OrderedSet.h"

#include <cstdint>
#include <memory>
#include <string>

namespace critters {

class Economy;
class IAfkClient;
class IAfkRewardsWriter;
class IBrokerWriter;
class RewardPack;
class RewardsFactory;

// Credits idle rewards whenever the game returns to the foreground, and collects them. The player may sell equipment
// instead of taking it. The popup pays the price into the displayed wallet as soon as a piece is marked for sale.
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

	// Starts the request and returns at once. The outcome shows in the cache, once the clock can be trusted.
	void CheckAfkRewards() { LoadAfkRewards().Forget(); }
	// Collects the rewards; equipment marked for sale is replaced by its price. The caller presents the pack and
	// applies it to the caches. The pack lacks that price, since the displayed wallet has received it already.
	std::shared_ptr<RewardPack> GetAfkRewardPack(const OrderedSet<std::string>& equipmentsToSell);
	// Takes the price of the marked equipment out of the displayed wallet again, when the popup closes without
	// collecting.
	void RevertSoldEquipment(std::int64_t accumulatedSoftCurrency);

private:
	Task<> LoadAfkRewards();

	const Economy& economy;
	IAfkClient& afkClient;
	IAfkRewardsWriter& afkCache;
	RewardsFactory& rewardsFactory;
	IBrokerWriter& broker;
	CancellationSource loading;
};

} // namespace critters
