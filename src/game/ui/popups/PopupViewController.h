#pragma once

#include "game/ui/controllers/ViewController.h"
#include "game/ui/popups/PopupViewControllerBase.h"

// A popup that brings its own way of opening and closing. Most derive from AnimatedPopupViewController instead.
template<class TView>
class PopupViewController : public ViewController<TView, PopupViewControllerBase> {
protected:
	explicit PopupViewController(ViewControllerContext& context)
		: ViewController<TView, PopupViewControllerBase>(context) {}
};
