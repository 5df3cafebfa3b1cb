#pragma once

#include "game/rewards/RewardDraftSpecs.h"
#include "game/store/AdsPlacement.h"
#include "game/store/ProductPriceType.h"
#include "game/store/StoreSection.h"

#include <memory>

class CharacterRepository;
class Economy;
class RewardPack;

ENUM(ProductTags, None, Offer = 1, Equipment = 2, Character = 4, Consumable = 8, Currency = 16);
ENUM_FLAGS(ProductTags);

ENUM(ProductABFlags, All = -1, None, ControlGroup = 1, TestGroup = 2);
ENUM_FLAGS(ProductABFlags);

ENUM(OfferLayout, Undefined, Simple, CharacterPack);

struct ProductPriceV2 {
	ProductPriceType priceType{};
	std::int64_t value = 0;
	bool isDynamic = false; // the price follows from the content

	void List(Members& m);
};

// One product of the store's catalogue.
struct StoreProductData {
	std::string productId;
	std::string purchaseId; // read it through GetPurchaseId
	std::int32_t displayOrderInSection = 0;
	ProductPriceV2 price;
	std::shared_ptr<RewardPack> content;
	std::int32_t purchaseLimit = 0;       // below 1: none
	std::int32_t expirationInSeconds = 0; // below 1: never
	bool regeneratesOnExpiration = false;
	StoreSection section{};
	ProductTags tags{};
	ProductABFlags abFlags = ProductABFlags::All;
	SimpleRewardDraftSpec rewardDraftSpecs; // with any reward in it, the content is drawn
	std::int32_t freePurchaseIntervalInSeconds = 0;
	std::int32_t adsPurchaseIntervalInSeconds = 0;
	std::int32_t maxAdsPurchasesPerInterval = 0;
	AdsPlacement adsPlacement{};

	// How an offer looks.
	OfferLayout layout{};
	std::string customName;
	std::string customDescription;
	std::string offerTagText;
	Color offerColor = Color::Clear;
	Color offerTagColor = Color::Clear;
	AtlasSprite backgroundImage;

	// On sale only between two dates, which are texts in UTC.
	bool isLimitedTimeOffer = false;
	std::string offerStartDate;
	std::string offerEndDate;

	// Under this id purchases are counted; several products may share one.
	const std::string& GetPurchaseId() const;
	// Whether its content is drawn, and whether it is drawn anew when its time is up.
	bool isDrafted() const { return !rewardDraftSpecs.rewards.empty(); }
	bool rotates() const { return regeneratesOnExpiration && isDrafted(); }
	// What it costs with that content. Throws for a dynamic price that cannot be worked out.
	std::int64_t GetPrice(const RewardPack& pack, const Economy& economy, const CharacterRepository& characters) const;

	void List(Members& m);
};
