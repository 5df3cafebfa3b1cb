#pragma once

#include "game/ui/controllers/ViewControllerBase.h"
#include "game/ui/popups/IPopup.h"
#include "velmora/base/text/TypeNames.h"

namespace critters {

// The state machine of a popup, open, closed, dismissed, and its events. Independent of the view's class; derived
// classes implement the opening and the closing.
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
	// Also returns false when the popup was closed during the load.
	Task<bool> Load(Ref<Object> parent, CancellationToken cancellation) override;
	// Cancelled when the popup is closed before it has opened.
	Task<> Open(CancellationToken cancellation) final;
	void Close() final { CloseAsync(disposeToken()).Forget(); }
	// The cancellation keeps the popup open only if closing has not started yet.
	Task<> CloseAsync(CancellationToken cancellation) override;
	void CloseDenied() final { OnCloseDenied(); }
	void Dismiss() final;
	void Abandon() final;
	void Dispose() override;

	Set GetCurrenciesToPresent() const final { return currenciesToPresent(); }
	std::string popupName() const final { return popupName_; }
	void SetPopupName(std::string_view name) { popupName_ = name; }

protected:
	using ViewControllerBase::ViewControllerBase;

	// The currencies that the wallet bar shows while this popup is on top.
	virtual Set currenciesToPresent() const { return DefaultCurrencies(); }
	void SetCanClose(bool canClose) { canClose_ = canClose; }

	// Play the animations. The tasks complete when the popup is fully shown, or fully hidden.
	virtual Task<> OnOpen(CancellationToken cancellation) = 0;
	virtual Task<> OnClose(CancellationToken cancellation) = 0;

	// Called when the popup has opened.
	virtual void OnPresent() {}
	// Called before the popup is dismissed for any reason. There may be no view: the load may have failed.
	virtual void OnDismiss() {}
	// Called when the player tried to close a popup that cannot be closed.
	virtual void OnCloseDenied() {}

private:
	void TriggerClose();
	void DropHandlers();

	BindableEvent<> closeTriggered;
	BindableEvent<> dismissComplete;
	BindableEvent<> presentationComplete;
	std::string popupName_;
	bool loading = false;
	bool isOpen_ = false;
	bool closed_ = false;
	bool dismissed_ = false;
	bool canClose_ = true;
};

} // namespace critters
