#include "velmora/platform/popups/offers/OffersManager.h"

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/popups/offers/Algorithm.h"

namespace velmora::Popups::Offers {

namespace {

ProductData ProductDataOf(const Product& product) {
	const std::string sku = product.price ? product.price->sku : "undefined";
	return {product.id, sku, product.type, product.initialSupply, product.supply};
}

} // namespace

OffersManager::OffersManager(
	const std::shared_ptr<IPlatformLogger>& parentLogger, std::shared_ptr<IPopupTool> popupTool)
	: logger(parentLogger->Extend()->WithPrefix("[OffersManager]")),
	  popupTool(std::move(popupTool)),
	  synchronizer(logger, OffersDataSynchronizer::Side::Offers) {
	if (!IsOffersAvailable())
		logger->LogError("incomplete initialization because Popup Game Handler is null, Offers will be disabled.");
}

ValidateOfferResponse OffersManager::ValidateOffer(const Offer& offer) const {
	if (!IsOffersAvailable()) {
		logger->LogError("ValidateOffers: Offers is not available");
		return {.valid = true};
	}
	if (!IsSupplyAvailable(offer)) {
		const std::string reason = "OffersManager: ValidateOffers: Offer supply not available";
		logger->LogError(reason);
		return {.valid = false, .reason = reason};
	}
	const auto cached = Algorithm::FindIf([&](const Offer& each) { return each == offer; }, popupTool->cachedOffers());
	return {.valid = popupTool->popupGameHandler()->ValidatePopup(nullptr, cached ? &*cached : nullptr)};
}

bool OffersManager::IsSupplyAvailable(const Offer& offer) const {
	if (!offer.products) return true;
	const auto products = Algorithm::ToList(
		Algorithm::Transform<Product, ProductData>(*offer.products, &ProductDataOf));
	const ProductData* soldOut = synchronizer.FindSoldOut(products);
	if (soldOut)
		logger->LogError("IsSupplyAvailable: Offer is not valid, reason: " + soldOut->id + " product is out of stock.");
	return !soldOut;
}

void OffersManager::StoreSupply(const Product& product) const {
	synchronizer.SaveSharedOfferDataResource(ProductDataOf(product));
}

} // namespace velmora::Popups::Offers
