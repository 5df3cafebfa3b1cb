#pragma once

#include "velmora/platform/popups/display/IPopupData.h"

namespace velmora::Popups {

// A popup that offers a single product. The page contains the placeholder "{{offer-price-1}}" for its price.
class PersonalOfferPopupData : public IPopupData {
public:
	explicit PersonalOfferPopupData(const Popup& popup) : IPopupData(popup) { offers = ToModel(popup.products); }
	std::string category() const override { return Popup::PopupCategoryPersonalOffers; }

protected:
	std::shared_ptr<IPopupController> MakeController(const PopupControllerContext& context) override;
};

// A popup that offers several products. The page contains a price placeholder for each, numbered from 1.
class DecoyOfferPopupData : public IPopupData {
public:
	explicit DecoyOfferPopupData(const Popup& popup) : IPopupData(popup) { offers = ToModel(popup.products); }
	std::string category() const override { return Popup::PopupCategoryDecoyOffers; }

protected:
	std::shared_ptr<IPopupController> MakeController(const PopupControllerContext& context) override;
};

} // namespace velmora::Popups
