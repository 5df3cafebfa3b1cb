#pragma once

#include "base/events/BindableEvent.h"
#include "platform/popups/PopupOffersOptions.h"

namespace Velmora::Popups {

class IPopupData;

// Leads one popup through loading, showing and closing, and reports each step to the scheduler. Dispose detaches it
// from the view; it keeps its own handlers and can be loaded again.
class IPopupController : public IDisposable {
public:
	virtual std::shared_ptr<IPopupData> popupData() const = 0;
	// Once Load has run.
	virtual bool isAlreadyInitialized() const = 0;
	virtual bool wasShown() const = 0;
	virtual bool isLoaded() const = 0;
	// How long onHide comes after the page was hidden, and after a call to action.
	virtual void SetDelayToClose(std::int32_t milliseconds) = 0;
	virtual void SetDelayToCloseAfterCTA(std::int32_t milliseconds) = 0;

	virtual IEventBinder<>& onShow() = 0;
	virtual IEventBinder<>& onHide() = 0;
	virtual IEventBinder<>& onLoad() = 0;
	// With one of ShowPopupErrors, or the view's reason.
	virtual IEventBinder<std::string>& onError() = 0;
	// An offer gives up its turn while it is validated, and then asks for another.
	virtual IEventBinder<>& onProcessHalted() = 0;
	virtual IEventBinder<>& onRequestedToBeProcessed() = 0;
	virtual IEventBinder<PopupAction>& onExecuteAction() = 0;

	virtual void Load() = 0;
	virtual void Show() = 0;
	virtual void Hide(bool runCallback) = 0;
};

} // namespace Velmora::Popups
