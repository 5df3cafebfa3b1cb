#pragma once

#include "base/collections/OrderedSet.h"
#include "base/events/BindableEvent.h"
#include "game/ui/controllers/IViewController.h"
#include "game/wallet/PopupCurrencies.h"

// A popup as the stack, the factories and other screens see it. It disposes itself once it is dismissed.
class IPopup : public virtual IViewController, public PopupCurrencies {
public:
	// Each is raised once: when closing starts, and when the popup has gone.
	virtual IEventBinder<>& onCloseTriggered() = 0;
	virtual IEventBinder<>& onDismissComplete() = 0;

	// It has finished opening. Closing does not clear this.
	virtual bool isOpen() const = 0;
	// Closing has started.
	virtual bool closed() const = 0;
	virtual bool dismissed() const = 0;
	// Whether the back key and a tap beside it may close it.
	virtual bool canClose() const = 0;

	// Closes with the animation, from the next frame on.
	virtual void Close() = 0;
	virtual Task<> CloseAsync(CancellationToken cancellation) = 0;
	// Ends it at once, without the animation.
	virtual void Dismiss() = 0;

	// For the stack.
	virtual Task<> Open(CancellationToken cancellation) = 0;
	virtual void CloseDenied() = 0;
	virtual void SetInteractable(bool state) = 0;
	virtual Set GetCurrenciesToPresent() const = 0;
	virtual std::string popupName() const = 0;
	// Disposes it without telling anybody: the game is ending, and what a dismissal sets off must not happen.
	virtual void Abandon() = 0;
};
