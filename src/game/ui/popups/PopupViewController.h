#pragma once

#include "game/ui/controllers/ViewController.h"
#include "game/ui/popups/PopupViewControllerBase.h"

namespace critters {

// Base of popups with an opening and a closing of their own. Most popups derive from AnimatedPopupViewController
// instead.
template<class TView>
class PopupViewController : public ViewController<TView, PopupViewControllerBase> {
protected:
	explicit PopupViewController(ViewControllerContext& context)
		: ViewController<TView, PopupViewControllerBase>(context) {}
};

} // namespace critters
