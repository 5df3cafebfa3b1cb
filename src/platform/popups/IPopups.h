#pragma once

#include "base/events/BindableEvent.h"
#include "platform/core/Callback.h"
#include "platform/core/PlatformError.h"
#include "platform/popups/records/Offer.h"

namespace Velmora {

// The popups that were fetched, and showing them. Main thread only.
class IPopups {
public:
	using PopupsById = OrderedMap<std::string, Popups::Popup>;
	// Gets no error when the request was accepted. That the popup is on the screen, onPopupDelivered tells.
	using ShowCallback = Callback<std::optional<PlatformError>>;

	virtual ~IPopups() = default;

	// Answers inside the call.
	virtual void GetCache(Callback<PopupsById> success, Callback<PlatformError> failure) = 0;
	virtual void TryShowingPopup(const Popups::Popup& popup, ShowCallback result) = 0;

	// With all fetched popups, each time the download queue has run empty.
	virtual IEventBinder<std::vector<Popups::Popup>>& onPopupsDownloaded() = 0;
	// These two carry the popup's id.
	virtual IEventBinder<std::string>& onPopupDelivered() = 0;
	virtual IEventBinder<std::string>& onPopupClicked() = 0;
};

// For the platform's other services.
class IPopupsInternal : public IPopups {
public:
	virtual void TryShowingPopupById(const std::string& popupId, ShowCallback result) = 0;
};

class IOffers {
public:
	using OffersById = OrderedMap<std::string, Popups::Offer>;

	virtual ~IOffers() = default;
	// The offers of the last ten minutes' fetch. Answers inside the call.
	virtual void GetCache(Callback<OffersById> success, Callback<PlatformError> failure) = 0;
};

} // namespace Velmora
