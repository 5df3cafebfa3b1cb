#pragma once

#include "game/rewards/RewardDraftSpecs.h"
#include "game/store/AdsPlacement.h"
#include "game/store/ProductPriceType.h"
#include "game/store/StoreSection.h"

#include <memory>

namespace critters {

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
	bool isDynamic = false; // the price is calculated from the content

	void List(Members& m);
};

// A product in the store's catalogue.
struct StoreProductData {
	std::string productId;
	std::string purchaseId; // use GetPurchaseId to read it
	std::int32_t displayOrderInSection = 0;
	ProductPriceV2 price;
	std::shared_ptr<RewardPack> content;
	std::int32_t purchaseLimit = 0;       // below 1 means no limit
	std::int32_t expirationInSeconds = 0; // below 1 means never
	bool regeneratesOnExpiration = false;
	StoreSection section{};
	ProductTags tags{};
	ProductABFlags abFlags = ProductABFlags::All;
	SimpleRewardDraftSpec rewardDraftSpecs; // if it has any rewards, the content is drawn at random
	std::int32_t freePurchaseIntervalInSeconds = 0;
	std::int32_t adsPurchaseIntervalInSeconds = 0;
	std::int32_t maxAdsPurchasesPerInterval = 0;
	AdsPlacement adsPlacement{};

	// The appearance of an offer.
	OfferLayout layout{};
	std::string customName;
	std::string customDescription;
	std::string offerTagText;
	Color offerColor = Color::Clear;
	Color offerTagColor = Color::Clear;
	AtlasSprite backgroundImage;

	// Limited-time offers are available between two dates, which are texts in UTC.
	bool isLimitedTimeOffer = false;
	std::string offerStartDate;
	std::string offerEndDate;

	// The id under which purchases are counted. Products may share one.
	const std::string& GetPurchaseId() const;
	// Whether the content is drawn at random, and whether it is drawn again when the product expires.
	bool isDrafted() const { return !rewardDraftSpecs.rewards.empty(); }
	bool rotates() const { return regeneratesOnExpiration && isDrafted(); }
	// The price with the given content. Throws when a dynamic price cannot be calculated.
	std::int64_t GetPrice(const RewardPack& pack, const Economy& economy, const CharacterRepository& characters) const;

	void List(Members& m);
};

} // namespace critters
