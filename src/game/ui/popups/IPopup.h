#pragma once

#include "game/ui/controllers/IViewController.h"
#include "game/wallet/PopupCurrencies.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/events/BindableEvent.h"

namespace critters {

// A popup as the popup stack, the factory and other screens see it. It disposes itself when it is dismissed.
class IPopup : public virtual IViewController, public PopupCurrencies {
public:
	// Each is raised once: the first when closing starts, the second when the popup has gone.
	virtual IEventBinder<>& onCloseTriggered() = 0;
	virtual IEventBinder<>& onDismissComplete() = 0;

	// True once the opening animation has ended. It stays true when the popup closes.
	virtual bool isOpen() const = 0;
	// True once closing has started.
	virtual bool closed() const = 0;
	virtual bool dismissed() const = 0;
	// Whether the player may close it with the back key or a tap on the background.
	virtual bool canClose() const = 0;

	// Plays the closing animation, then dismisses the popup.
	virtual void Close() = 0;
	virtual Task<> CloseAsync(CancellationToken cancellation) = 0;
	// Ends the popup at once, without the animation.
	virtual void Dismiss() = 0;

	// The functions below are for the popup stack.
	virtual Task<> Open(CancellationToken cancellation) = 0;
	virtual void CloseDenied() = 0;
	virtual void SetInteractable(bool state) = 0;
	virtual Set GetCurrenciesToPresent() const = 0;
	virtual std::string popupName() const = 0;
	// Disposes the popup without raising any event. Used when the game ends, so that no listener reacts.
	virtual void Abandon() = 0;
};

} // namespace critters
