#pragma once

#include "game/store/StoreRepository.h"
#include "velmora/base/Owned.h"
#include "velmora/base/time/DateTime.h"

namespace critters {

class CharacterFactory;
class CharacterRepository;
class Economy;
class Reward;
class RewardsFactory;
class StoreStorage;

// Generates a player's store from the catalogue. It draws the contents of products by weighted random choice, replaces
// them when they expire, and adds and removes limited-time offers. The backend client owns the saved store and saves
// the changes.
class PlayerStoreGenerator : public Owned {
public:
	using Products = StoreRepository::Products;

	PlayerStoreGenerator(const StoreRepository& storeRepository, const CharacterRepository& characterRepository,
		const Economy& economy, CharacterFactory& characterFactory, RewardsFactory& rewardsFactory)
		: storeRepository(storeRepository),
		  characterRepository(characterRepository),
		  economy(economy),
		  characterFactory(characterFactory),
		  rewardsFactory(rewardsFactory) {}

	// Call it at each start. Updates the store to the current catalogue and date.
	void Update(StoreStorage& store);
	// Draws new contents for the rotating products that have expired or, when forced, for all of them. Returns those
	// products.
	Products GenerateStoreRotation(StoreStorage& store, const Products& products, bool forced);

private:
	void ValidateStoreCharacters(StoreStorage& store) const;
	void CheckOffers(StoreStorage& store);
	void CheckOffer(StoreStorage& store, const StoreProductData& offer, DateTime now);
	void GeneratePlayerStore(StoreStorage& store);
	// Sets the product's content. If that is drawn, it also starts a new purchase record.
	void Stock(StoreStorage& store, const StoreProductData& product);
	std::shared_ptr<RewardPack> GenerateProductRewardPack(const StoreProductData& product);

	const StoreRepository& storeRepository;
	const CharacterRepository& characterRepository;
	const Economy& economy;
	CharacterFactory& characterFactory;
	RewardsFactory& rewardsFactory;
};

} // namespace critters
