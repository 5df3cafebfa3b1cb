#pragma once

#include "game/ui/controllers/ViewControllerBase.h"
#include "game/ui/popups/IPopup.h"

// The life of a popup, without regard to its view's class: open, close, dismiss, and the events that tell of them. How
// it comes onto the screen and leaves it is up to derived classes.
class PopupViewControllerBase : public ViewControllerBase, public IPopup {
public:
	IEventBinder<>& onCloseTriggered() final { return closeTriggered; }
	IEventBinder<>& onDismissComplete() final { return dismissComplete; }
	IEventBinder<>& onPresentationComplete() { return presentationComplete; }

	bool isOpen() const final { return isOpen_; }
	bool closed() const final { return closed_; }
	bool dismissed() const final { return dismissed_; }
	bool canClose() const final { return canClose_; }

	using IViewController::Load;
	// False as well when the popup was closed meanwhile.
	Task<bool> Load(Ref<Object> parent, CancellationToken cancellation) override;
	// Ends as cancelled when the popup is closed before it is open.
	Task<> Open(CancellationToken cancellation) final;
	void Close() final { CloseAsync(disposeToken()).Forget(); }
	// Cancelling keeps it open while closing has not started; from then on it closes in any case.
	Task<> CloseAsync(CancellationToken cancellation) override;
	void CloseDenied() final { OnCloseDenied(); }
	void Dismiss() final;
	void Abandon() final;
	void Dispose() override;

	Set GetCurrenciesToPresent() const final { return currenciesToPresent(); }
	std::string popupName() const final { return className(); }

protected:
	using ViewControllerBase::ViewControllerBase;

	// What the wallet bar shows while this popup is on top.
	virtual Set currenciesToPresent() const { return DefaultCurrencies(); }
	void SetCanClose(bool canClose) { canClose_ = canClose; }

	// End when the popup is fully shown, and fully hidden.
	virtual Task<> OnOpen(CancellationToken cancellation) = 0;
	virtual Task<> OnClose(CancellationToken cancellation) = 0;

	// It is open.
	virtual void OnPresent() {}
	// It is about to go, in whatever way. The view may never have come.
	virtual void OnDismiss() {}
	// The back key or a tap beside it was refused.
	virtual void OnCloseDenied() {}

private:
	void TriggerClose();
	void DropHandlers();

	BindableEvent<> closeTriggered;
	BindableEvent<> dismissComplete;
	BindableEvent<> presentationComplete;
	bool loading = false;
	bool isOpen_ = false;
	bool closed_ = false;
	bool dismissed_ = false;
	bool canClose_ = true;
};
