#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/popups/PopupOffersOptions.h"

namespace velmora::Popups {

class IPopupData;

// Controls a single popup while it is loaded, shown and closed, and reports each step to the scheduler. Dispose
// detaches it from the view; it can be loaded again afterwards.
class IPopupController : public IDisposable {
public:
	virtual std::shared_ptr<IPopupData> popupData() const = 0;
	// Whether Load was called.
	virtual bool isAlreadyInitialized() const = 0;
	virtual bool wasShown() const = 0;
	virtual bool isLoaded() const = 0;
	// The delay between hiding the page and raising onHide, normally and after a call to action.
	virtual void SetDelayToClose(std::int32_t milliseconds) = 0;
	virtual void SetDelayToCloseAfterCTA(std::int32_t milliseconds) = 0;

	virtual IEventBinder<>& onShow() = 0;
	virtual IEventBinder<>& onHide() = 0;
	virtual IEventBinder<>& onLoad() = 0;
	// The value is one of ShowPopupErrors or an error message of the view.
	virtual IEventBinder<std::string>& onError() = 0;
	// An offer releases the view while it is validated (halted), and requests it again afterwards.
	virtual IEventBinder<>& onProcessHalted() = 0;
	virtual IEventBinder<>& onRequestedToBeProcessed() = 0;
	virtual IEventBinder<PopupAction>& onExecuteAction() = 0;

	virtual void Load() = 0;
	virtual void Show() = 0;
	virtual void Hide(bool runCallback) = 0;
};

} // namespace velmora::Popups
