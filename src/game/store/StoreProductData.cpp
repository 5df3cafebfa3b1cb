/*
 * Resolves a product's purchase id and price, and lists the record's fields by name. GetPrice
 * takes the content as a parameter because a drawn product's content lies in the player's store,
 * not in the catalogue.
 */
#include "game/store/StoreProductData.h"

#include "game/rewards/RewardPack.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/text/Text.h"

namespace critters {

const std::string& StoreProductData::GetPurchaseId() const { return IsBlank(purchaseId) ? productId : purchaseId; }

std::int64_t StoreProductData::GetPrice(
	const RewardPack& pack, const Economy& economy, const CharacterRepository& characters) const {
	// The currency is converted only for a dynamic price, so a gift with a fixed price doesn't run
	// into ToCurrencyType's exception.
	return price.isDynamic ? pack.GetDynamicPrice(economy, characters, ToCurrencyType(price.priceType)) : price.value;
}

void ProductPriceV2::List(Members& m) { m("PriceType", priceType)("Value", value)("IsDynamic", isDynamic); }

void StoreProductData::List(Members& m) {
	// Lists purchaseId as stored, so a blank one stays blank and readers still need GetPurchaseId.
	m("ProductId", productId)("PurchaseId", purchaseId)("DisplayOrderInSection", displayOrderInSection)("Price", price);
	m("Content", content)("PurchaseLimit", purchaseLimit)("ExpirationInSeconds", expirationInSeconds);
	m("RegeneratesOnExpiration", regeneratesOnExpiration)("Section", section)("Tags", tags)("ABFlags", abFlags);
	m("RewardDraftSpecs", rewardDraftSpecs)("FreePurchaseIntervalInSeconds", freePurchaseIntervalInSeconds);
	m("AdsPurchaseIntervalInSeconds", adsPurchaseIntervalInSeconds);
	m("MaxAdsPurchasesPerInterval", maxAdsPurchasesPerInterval)("AdsPlacement", adsPlacement)("Layout", layout);
	m("CustomName", customName)("CustomDescription", customDescription)("OfferTagText", offerTagText);
	m("OfferColor", offerColor)("OfferTagColor", offerTagColor)("BackgroundImage", backgroundImage);
	m("IsLimitedTimeOffer", isLimitedTimeOffer)("OfferStartDate", offerStartDate)("OfferEndDate", offerEndDate);
}

} // namespace critters
