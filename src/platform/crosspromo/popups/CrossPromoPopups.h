#pragma once

#include "base/events/Disposables.h"
#include "platform/crosspromo/ClickLinkCache.h"
#include "platform/crosspromo/CrossPromoAnalytics.h"
#include "platform/crosspromo/popups/ICrossPromoActionDelegate.h"
#include "platform/crosspromo/popups/ICrossPromoEventSource.h"
#include "platform/deeplinks/DeepLinkApi.h"

namespace Velmora::CrossPromo {

// Answers a trigger in three steps: fetch the click link, show the popup, confirm the action. A step that fails ends
// the chain, and none is retried. The link is remembered by popup id, so that the popup's delivery and click count as a
// view and a click of that link.
class CrossPromoPopups : public Owned {
public:
	using ClickLink = DeepLinks::CrossPromoClickLink;

	CrossPromoPopups(std::shared_ptr<DeepLinks::DeepLinkApi> deepLinkApi,
		std::shared_ptr<ClickLinkCache> clickLinksByPopupId, std::shared_ptr<IPlatformLogger> logger,
		CrossPromoAnalytics analytics);

	// Disposes the source before. Either may be null.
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
	// False when the popup promotes nothing.
	bool Track(const std::string& popupId, const char* eventName, BindableEvent<ClickLink>& event, const char* logText);

	std::shared_ptr<DeepLinks::DeepLinkApi> deepLinkApi;
	std::shared_ptr<ClickLinkCache> clickLinksByPopupId;
	std::shared_ptr<IPlatformLogger> logger;
	CrossPromoAnalytics analytics;
	std::shared_ptr<ICrossPromoActionDelegate> actionDelegate;
	BindableEvent<ClickLink> viewed{true};
	BindableEvent<ClickLink> clicked{true};
	Disposables eventSourceBindings; // ends with the source itself
};

} // namespace Velmora::CrossPromo
