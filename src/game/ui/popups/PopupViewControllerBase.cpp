#include "game/ui/popups/PopupViewControllerBase.h"

#include "game/events/PopupEvents.h"
#include "game/logging/AppLogger.h"
#include "velmora/base/Exception.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

Task<bool> PopupViewControllerBase::Load(Ref<Object> parent, CancellationToken cancellation) {
	// If the popup is dismissed while it loads, it is disposed here, whether or not the load succeeds.
	const ScopeExit endLoading([this] {
		loading = false;
		if (dismissed_) Dispose();
	});
	loading = true;
	const bool hasLoaded = co_await ViewControllerBase::Load(parent, cancellation);
	co_return hasLoaded && !closed_;
}

Task<> PopupViewControllerBase::Open(CancellationToken cancellation) {
	co_await OnOpen(cancellation);
	if (closed_) {
		AppLogger::Debug("Popup was closed or dismissed before opening.");
		throw Cancelled();
	}
	OnPresent();
	PopupOpenedEvent::Trigger(SharedFrom(this), typeid(*this));
	isOpen_ = true;
	presentationComplete.Trigger();
}

Task<> PopupViewControllerBase::CloseAsync(CancellationToken cancellation) {
	if (closed_) co_return;
	co_await WaitUntil([this] { return loaded() || !loading; }, cancellation);
	if (closed_) co_return;
	// Without a view there is nothing to animate: the popup is still queued, or its load has failed.
	if (viewObject()) {
		TriggerClose();
		if (!dismissed_) co_await OnClose(disposeToken());
	}
	Dismiss();
}

void PopupViewControllerBase::TriggerClose() {
	if (!std::exchange(closed_, true)) closeTriggered.Trigger();
}

void PopupViewControllerBase::Dismiss() {
	if (std::exchange(dismissed_, true)) return;
	TriggerClose();
	try {
		OnDismiss();
	} catch (const std::exception&) {
		// Otherwise the popup's container would stay and block all taps.
		AppLogger::Exception(std::current_exception());
	}
	dismissComplete.Trigger();
	DropHandlers();
	PopupClosedEvent::Trigger(typeid(*this));
	if (loaded() || !loading) Dispose();
}

void PopupViewControllerBase::Abandon() {
	closed_ = dismissed_ = true;
	DropHandlers();
	Dispose();
}

void PopupViewControllerBase::Dispose() {
	Dismiss();
	ViewControllerBase::Dispose();
}

void PopupViewControllerBase::DropHandlers() {
	closeTriggered.Dispose();
	dismissComplete.Dispose();
	presentationComplete.Dispose();
}

} // namespace critters
