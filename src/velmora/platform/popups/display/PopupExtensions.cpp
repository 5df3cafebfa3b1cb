#include "velmora/platform/popups/display/PopupExtensions.h"

#include "velmora/platform/popups/controllers/OfferPopupData.h"
#include "velmora/platform/popups/display/FeatureFlags.h"
#include "velmora/platform/popups/display/SimplePopupData.h"
#include "velmora/platform/popups/monitoring/AnalyticsEvents.h"

namespace velmora::Popups {

std::shared_ptr<IPopupData> CreatePopupDataObject(const Popup& popup, IPlatformThreading& threading) {
	if (popup.category.empty() || popup.category == Popup::PopupCategoryAnnouncements)
		return Make<SimplePopupData>(popup);
	if (popup.category == Popup::PopupCategoryPersonalOffers) return Make<PersonalOfferPopupData>(popup);
	if (popup.category == Popup::PopupCategoryDecoyOffers && FeatureFlags::DecoyEnableFlag)
		return Make<DecoyOfferPopupData>(popup);
	AnalyticsEvents::SendEvent(AnalyticsEvents::UnknownPopupTypeFailed, threading,
		{{"popup_id", popup.identifier}, {"popup_category", popup.category}});
	return nullptr;
}

} // namespace velmora::Popups
