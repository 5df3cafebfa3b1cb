#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/core/Callback.h"
#include "velmora/platform/core/IPlatformService.h"
#include "velmora/platform/core/PlatformError.h"
#include "velmora/platform/popups/records/Offer.h"

namespace velmora {

namespace Popups {

// The end of all requests for a popup so far.
struct PopupEnd {
	std::string popupId;
	std::string reason; // why it was not shown: one of ShowPopupErrors, or the text of an error
	// The player sees the popup, or its offer is over. It is of no use to request it again.
	bool isDone = false;
};

} // namespace Popups

// Gives access to the fetched popups and shows them. Main thread only.
class IPopups : public IPlatformService {
public:
	using PopupsById = OrderedMap<std::string, Popups::Popup>;
	// Without an error, the request was accepted. The popup may appear later; onPopupDelivered reports when it does.
	using ShowCallback = Callback<std::optional<PlatformError>>;

	// Calls back before returning.
	virtual void GetCache(Callback<PopupsById> success, Callback<PlatformError> failure) = 0;
	virtual void TryShowingPopup(const Popups::Popup& popup, ShowCallback result) = 0;

	// Raised with all fetched popups each time the download queue becomes empty.
	virtual IEventBinder<std::vector<Popups::Popup>>& onPopupsDownloaded() = 0;
	// The value is the popup's id.
	virtual IEventBinder<std::string>& onPopupDelivered() = 0;
	virtual IEventBinder<std::string>& onPopupClicked() = 0;
};

// Additional functions for the platform's own services.
class IPopupsInternal : public IPopups {
public:
	virtual void TryShowingPopupById(const std::string& popupId, ShowCallback result) = 0;
	// With its pictures, unlike those in the cache.
	virtual bool IsPopupDownloaded(const std::string& popupId) const = 0;
	// Raised with all fetched popups after each download, also if others fail later.
	virtual IEventBinder<std::vector<Popups::Popup>>& onPopupDownloaded() = 0;
	virtual IEventBinder<Popups::PopupEnd>& onPopupEnded() = 0;
};

// Gives access to the fetched offers.
class IOffers {
public:
	using OffersById = OrderedMap<std::string, Popups::Offer>;

	virtual ~IOffers() = default;
	// Returns the offers if they were fetched within the last ten minutes. Calls back before returning.
	virtual void GetCache(Callback<OffersById> success, Callback<PlatformError> failure) = 0;
};

} // namespace velmora
