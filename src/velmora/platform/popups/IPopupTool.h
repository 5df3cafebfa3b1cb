#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/popups/PopupOffersOptions.h"
#include "velmora/platform/popups/display/IPopupData.h"

namespace velmora::Popups {

struct ShowSuccessArgs {
	std::string popupId;
	std::vector<ProductData> offerData;
};

// The operations of the popup engine that remote actions and offers need.
class IPopupTool {
public:
	virtual ~IPopupTool() = default;

	virtual IEventBinder<ShowSuccessArgs>& onShowSuccess() = 0;
	virtual void ShowPopup(const std::string& popupId, const std::string& impression) = 0;
	// Sets the popups to be kept downloaded.
	virtual void UpdatePopupList(const std::vector<std::string>& popupIds) = 0;
	virtual void ReloadOffers() = 0;

	// Null if the game did not provide one.
	virtual std::shared_ptr<IPopupGameHandler> popupGameHandler() const = 0;
	virtual std::vector<Popup> cachedPopups() const = 0;
	virtual std::vector<Offer> cachedOffers() const = 0;
	// Empty if the store does not know the product.
	virtual std::string GetLocalizedPriceFromSku(const std::string& sku) const = 0;
};

} // namespace velmora::Popups
