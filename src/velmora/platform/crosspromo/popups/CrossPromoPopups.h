#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/crosspromo/ClickLinkCache.h"
#include "velmora/platform/crosspromo/CrossPromoAnalytics.h"
#include "velmora/platform/crosspromo/popups/ICrossPromoActionDelegate.h"
#include "velmora/platform/crosspromo/popups/ICrossPromoEventSource.h"
#include "velmora/platform/deeplinks/DeepLinkApi.h"

namespace velmora::CrossPromo {

// Handles a cross-promotion trigger: fetches the click link, shows the popup, then confirms the action. If a step
// fails, the others are skipped; there are no retries. When the popup is delivered or clicked later, this counts as a
// view or click of its link.
class CrossPromoPopups : public Owned {
public:
	using ClickLink = DeepLinks::CrossPromoClickLink;

	CrossPromoPopups(std::shared_ptr<DeepLinks::DeepLinkApi> deepLinkApi,
		std::shared_ptr<ClickLinkCache> clickLinksByPopupId, std::shared_ptr<IPlatformLogger> logger,
		CrossPromoAnalytics analytics);

	// Disposes the previous source. Both may be set to null.
	void SetEventSource(std::shared_ptr<ICrossPromoEventSource> eventSource);
	void SetActionDelegate(std::shared_ptr<ICrossPromoActionDelegate> delegate) {
		actionDelegate = std::move(delegate);
	}

	IEventBinder<ClickLink>& onView() { return viewed; }
	IEventBinder<ClickLink>& onClick() { return clicked; }

private:
	Task<> OnCrossPromoTriggered(CrossPromoTrigger trigger);
	Task<bool> UpdateClickLinkByPopupId(std::string clickLinkId, std::string popupId);
	Task<bool> FetchClickLink(std::string clickLinkId, std::string popupId);
	Task<> ShowPopup(std::string popupId, std::string actionId);
	Task<bool> ConfirmAction(std::string actionId);
	void OnPopupDelivered(const std::string& popupId);
	void OnPopupClicked(const std::string& popupId);
	// Returns false when the popup has no click link.
	bool Track(const std::string& popupId, const char* eventName, BindableEvent<ClickLink>& event, const char* logText);

	std::shared_ptr<DeepLinks::DeepLinkApi> deepLinkApi;
	std::shared_ptr<ClickLinkCache> clickLinksByPopupId;
	std::shared_ptr<IPlatformLogger> logger;
	CrossPromoAnalytics analytics;
	std::shared_ptr<ICrossPromoActionDelegate> actionDelegate;
	std::set<std::pair<std::string, std::string>> pendingActions; // the ids of actions and popups
	BindableEvent<ClickLink> viewed{true};
	BindableEvent<ClickLink> clicked{true};
	Disposables eventSourceBindings; // disposed together with the source
};

} // namespace velmora::CrossPromo
