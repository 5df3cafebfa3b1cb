#pragma once

#include "game/critters/screens/traits/TraitAffinityPopupView.h"
#include "game/ui/popups/AnimatedPopupViewController.h"

// Shows what each of the ten traits is strong and weak against.
class TraitAffinityPopupViewController final : public AnimatedPopupViewController<TraitAffinityPopupView> {
public:
	explicit TraitAffinityPopupViewController(ViewControllerContext& context) : AnimatedPopupViewController(context) {}

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
};

// The icons of the ten traits. They belong to the cache.
TraitIconProviders LoadTraitIcons(IconCacheProvider& iconCache);
