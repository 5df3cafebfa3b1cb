#pragma once

#include "game/ui/controllers/ViewController.h"
#include "game/ui/popups/AnimatedPopupViewControllerBase.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"

namespace critters {

// Base of the game's popups. TView derives from BaseAnimatedPopupView, which animates opening and closing. See
// OptionsPopupViewController for an example.
template<class TView>
class AnimatedPopupViewController : public ViewController<TView, AnimatedPopupViewControllerBase> {
protected:
	explicit AnimatedPopupViewController(ViewControllerContext& context)
		: ViewController<TView, AnimatedPopupViewControllerBase>(context) {
		static_assert(std::derived_from<TView, BaseAnimatedPopupView>);
	}
};

} // namespace critters
