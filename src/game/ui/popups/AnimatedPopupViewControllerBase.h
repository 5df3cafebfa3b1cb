#pragma once

#include "game/ui/popups/PopupViewControllerBase.h"

class BaseAnimatedPopupView;

// Opens and closes a popup by waiting for the animations of its view.
class AnimatedPopupViewControllerBase : public PopupViewControllerBase {
public:
	// Asked before the view exists, it counts from then on.
	void SetInteractable(bool state) override;

protected:
	using PopupViewControllerBase::PopupViewControllerBase;

	Task<> OnOpen(CancellationToken cancellation) override;
	Task<> OnClose(CancellationToken cancellation) override;

private:
	Task<> SetInteractableWhenLoaded(bool state);
	Ref<BaseAnimatedPopupView> animatedView() const;
};
