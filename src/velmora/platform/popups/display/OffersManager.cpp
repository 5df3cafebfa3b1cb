#include "velmora/platform/popups/display/OffersManager.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora::Popups {

namespace {

// Comparing dates ignores their time zone, so the current time is taken in the zone of each bound.
DateTime NowFor(DateTime bound) { return bound.kind() == DateTimeKind::Utc ? DateTime::UtcNow() : DateTime::Now(); }

} // namespace

OffersManager::OffersManager(const std::shared_ptr<IPlatformLogger>& parentLogger, IPopupTool& popupTool)
	: logger(parentLogger->Extend()->WithPrefix("[OffersManager]")), popupTool(popupTool), synchronizer(logger) {
	if (!popupTool.popupGameHandler())
		logger->LogError("incomplete initialization because IPopupGameHandler is null, Popup Offers will be disabled.");
}

bool OffersManager::HasStarted(const IPopupData& popupData) {
	return !popupData.startDate || NowFor(*popupData.startDate) >= *popupData.startDate;
}

bool OffersManager::IsPopupActive(const IPopupData& popupData) {
	return HasStarted(popupData) && (!popupData.endDate || NowFor(*popupData.endDate) <= *popupData.endDate);
}

bool OffersManager::IsSupplyAvailable(const IPopupData& popupData) {
	const ProductData* soldOut = synchronizer.FindSoldOut(popupData.offers);
	if (soldOut)
		logger->LogWarning("IsSupplyAvailable: Offer is not valid, reason: " + soldOut->id + " is out of stock.");
	return !soldOut;
}

void OffersManager::DecreaseSupply(ProductData& product) {
	if (product.initialSupply <= 0) return;
	const std::int32_t stored = synchronizer.ParseOfferSupply(product.id);
	product.supply = (stored > 0 ? stored : product.supply) - 1;
	synchronizer.SaveSharedOfferDataResource(product);
}

void OffersManager::ValidateOffers(const IPopupData& popupData, Callback<std::vector<bool>> resultCallback) {
	logger->LogDebug("Validating offers.");
	Answer(resultCallback, std::vector<bool>(popupData.offers.size(), IsValid(popupData)));
}

bool OffersManager::IsValid(const IPopupData& popupData) {
	if (!IsOffersAvailable()) {
		logger->LogError("ValidateOffers: Offers is not available");
		return true;
	}
	if (!IsPopupActive(popupData)) {
		logger->LogError("ValidateOffers: Popup is not active");
		return false;
	}
	if (!IsSupplyAvailable(popupData)) {
		logger->LogError("ValidateOffers: Offer supply not available");
		return false;
	}
	std::vector<std::string> ids;
	for (const ProductData& product : popupData.offers) ids.push_back(product.id);
	logger->LogDebug("Validating offers through executor ({0})", {}, {Join(ids, ", ")});
	const Popup popup = FindPopup(popupData);
	const Offer offer = FindOffer(popupData);
	return popupTool.popupGameHandler()->ValidatePopup(&popup, &offer);
}

Popup OffersManager::FindPopup(const IPopupData& popupData) const {
	for (const Popup& popup : popupTool.cachedPopups())
		if (popup.identifier == popupData.id) return popup;
	logger->LogWarning("popup " + popupData.id + " is missing in cache");
	return popupData.ToPopupEntity();
}

Offer OffersManager::FindOffer(const IPopupData& popupData) const {
	for (const Offer& offer : popupTool.cachedOffers())
		if (offer.id == popupData.offerId) return offer;
	logger->LogWarning("offer " + popupData.offerId + " is missing in cache");
	Offer offer;
	offer.id = popupData.offerId;
	offer.startDate = popupData.startDate.value_or(DateTime::MinValue);
	offer.endDate = popupData.endDate.value_or(DateTime::MaxValue);
	return offer;
}

std::string OffersManager::GetLocalizedPriceFromSku(const std::string& sku) {
	if (IsOffersAvailable()) return popupTool.GetLocalizedPriceFromSku(sku);
	logger->LogError("GetLocalizedPriceFromSku: Offers is not available");
	return {};
}

} // namespace velmora::Popups
