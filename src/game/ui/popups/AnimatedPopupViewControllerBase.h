#pragma once

#include "game/ui/popups/PopupViewControllerBase.h"

namespace critters {

class BaseAnimatedPopupView;

// Opens and closes a popup by the animations of its view, and waits until they end.
class AnimatedPopupViewControllerBase : public PopupViewControllerBase {
public:
	// A call before the view is loaded takes effect when it is.
	void SetInteractable(bool state) override;

protected:
	using PopupViewControllerBase::PopupViewControllerBase;

	Task<> OnOpen(CancellationToken cancellation) override;
	Task<> OnClose(CancellationToken cancellation) override;

private:
	Task<> SetInteractableWhenLoaded(bool state);
	Ref<BaseAnimatedPopupView> animatedView() const;
};

} // namespace critters
