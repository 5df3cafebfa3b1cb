#pragma once

#include "base/Owned.h"
#include "base/time/DateTime.h"
#include "game/store/StoreRepository.h"

class CharacterFactory;
class CharacterRepository;
class Economy;
class Reward;
class RewardsFactory;
class StoreStorage;

// Makes a player's own store from the catalogue: it draws the contents of products, lets them rotate, and opens and
// closes limited-time offers. The backend client owns the saved store and marks it as changed.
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

	// At each start: brings the store in line with the catalogue and the date.
	void Update(StoreStorage& store);
	// Draws the rotating ones among the products anew, those whose time is up or, when forced, all. Gives those drawn.
	Products GenerateStoreRotation(StoreStorage& store, const Products& products, bool forced);

private:
	void ValidateStoreCharacters(StoreStorage& store) const;
	void CheckOffers(StoreStorage& store);
	void CheckOffer(StoreStorage& store, const StoreProductData& offer, DateTime now);
	void GeneratePlayerStore(StoreStorage& store);
	// Gives the product its content. A drawn one also starts a new purchase record.
	void Stock(StoreStorage& store, const StoreProductData& product);
	std::shared_ptr<RewardPack> GenerateProductRewardPack(const StoreProductData& product);

	const StoreRepository& storeRepository;
	const CharacterRepository& characterRepository;
	const Economy& economy;
	CharacterFactory& characterFactory;
	RewardsFactory& rewardsFactory;
};
