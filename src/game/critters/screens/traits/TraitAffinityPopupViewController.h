#pragma once

#include "game/critters/screens/traits/TraitAffinityPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

namespace critters {

// Shows the type chart of the ten traits.
class TraitAffinityPopupViewController final : public AnimatedPopupViewController<TraitAffinityPopupView> {
public:
	NAMED(TraitAffinityPopupViewController);
	explicit TraitAffinityPopupViewController(ViewControllerContext& context) : AnimatedPopupViewController(context) {}

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
};

// The icons of the ten traits. They are released with the cache.
TraitIconProviders LoadTraitIcons(IconCacheProvider& iconCache);

} // namespace critters
