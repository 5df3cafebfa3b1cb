#pragma once

#include "platform/core/Callback.h"

#include <string>
#include <vector>

namespace Velmora::Popups {

class IPopupData;

// Decides whether the offers of a popup may be shown, and prices them.
class IOffersManager {
public:
	virtual ~IOffersManager() = default;

	virtual bool IsOffersAvailable() const = 0;
	// False when a limited product of the popup is sold out.
	virtual bool IsSupplyAvailable(const IPopupData& popupData) = 0;
	// Answers with one flag for each product.
	virtual void ValidateOffers(const IPopupData& popupData, Callback<std::vector<bool>> resultCallback) = 0;
	virtual std::string GetLocalizedPriceFromSku(const std::string& sku) = 0;
};

} // namespace Velmora::Popups
