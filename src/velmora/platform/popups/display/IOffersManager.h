#pragma once

#include "velmora/platform/core/Callback.h"

#include <string>
#include <vector>

namespace velmora::Popups {

class IPopupData;

// Decides whether a popup's offers may be shown, and looks up their prices.
class IOffersManager {
public:
	virtual ~IOffersManager() = default;

	virtual bool IsOffersAvailable() const = 0;
	// Returns false if a limited product of the popup is sold out.
	virtual bool IsSupplyAvailable(const IPopupData& popupData) = 0;
	// The result contains one flag per product.
	virtual void ValidateOffers(const IPopupData& popupData, Callback<std::vector<bool>> resultCallback) = 0;
	virtual std::string GetLocalizedPriceFromSku(const std::string& sku) = 0;
};

} // namespace velmora::Popups
