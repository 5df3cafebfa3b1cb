#pragma once

#include "game/rules/RewardSource.h"
#include "game/store/IStoreClient.h"
#include "game/store/StoreRepository.h"

namespace critters {

class BackendBroker;
class CharacterRepository;
class DataPersistenceService;
class Economy;
class PlayerStoreGenerator;
class Refusal;
class RewardApplier;
class StoreStorage;
struct StorePurchaseData;

// Runs the store on this device, against the save, in place of a store server: purchases, slots and rotations.
// PlayerStoreGenerator decides which products there are.
class OfflineStoreClientV2 : public Owned, public IStoreClient {
public:
	OfflineStoreClientV2(const StoreRepository& storeRepository, PlayerStoreGenerator& generator,
		const CharacterRepository& characterRepository, const Economy& economy, DataPersistenceService& dataService,
		RewardApplier& rewardApplier, BackendBroker& broker)
		: storeRepository(storeRepository),
		  generator(generator),
		  characterRepository(characterRepository),
		  economy(economy),
		  dataService(dataService),
		  rewardApplier(rewardApplier),
		  broker(broker) {}

	Task<> Initialize(CancellationToken cancellation) override;

	Task<BaseResponse<>> BuyProduct(const std::string& productId, CancellationToken cancellation) override;
	Task<BaseResponse<>> BuyManyProducts(
		const std::vector<std::string>& productIds, CancellationToken cancellation) override;
	Task<BaseResponse<>> UnlockSlot(StoreSection section, std::int32_t index, CancellationToken cancellation) override;
	Task<StoreSectionRotationResponse> FetchStoreSectionRotation(
		StoreSection section, CancellationToken cancellation) override;
	Task<StoreSectionRotationResponse> BuyShopRotationRefresh(
		StoreSection section, CancellationToken cancellation) override;

private:
	// A product that can be bought now.
	struct Goods {
		std::shared_ptr<StoreProductData> product;
		std::shared_ptr<StorePurchaseData> purchase;
		std::shared_ptr<RewardPack> content;
	};

	// Both throw InvalidOperationException when the product cannot be bought.
	Goods ValidateRegularProductPurchase(const std::string& productId);
	void Pay(const Goods& goods);
	void ApplyPurchase(const Goods& goods, RewardSource source);
	bool TryPayGems(std::int64_t cost, ConsumeSource source, const Refusal& refuse);
	// Creates copies for the cache, which share nothing with the save.
	std::vector<std::shared_ptr<StoreProductInstanceV2>> MakeInstances(const StoreRepository::Products& products) const;

	const StoreRepository& storeRepository;
	PlayerStoreGenerator& generator;
	const CharacterRepository& characterRepository;
	const Economy& economy;
	DataPersistenceService& dataService;
	RewardApplier& rewardApplier;
	BackendBroker& broker;
	std::shared_ptr<StoreStorage> storeStorage;
};

} // namespace critters
