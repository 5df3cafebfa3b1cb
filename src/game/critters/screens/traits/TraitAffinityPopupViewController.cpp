/*
 * Fills the type chart when the popup has loaded, from the affinity map and a freshly gathered set
 * of icons. The icons also decide the rows, because the view adds one for each entry.
 */
#include "game/critters/screens/traits/TraitAffinityPopupViewController.h"

#include "game/critters/AffinitySystemManager.h"
#include "game/ui/controllers/IconCacheProvider.h"

namespace critters {

Task<> TraitAffinityPopupViewController::OnLoadComplete(CancellationToken) {
	disposables.Add(view->onClose().Bind(this, &TraitAffinityPopupViewController::Close));
	view->Setup(resolver.Reference<IAffinityProvider>().GetAffinityMap(), LoadTraitIcons(iconCacheProvider()));
	co_return;
}

TraitIconProviders LoadTraitIcons(IconCacheProvider& iconCache) {
	TraitIconProviders icons;
	for (const Traits trait : ValuesOf<Traits>()) {
		// Leaving out Neutral and All here therefore keeps them off the chart as well. Each
		// remaining trait must have a sprite address, as it is dereferenced.
		if (trait != Traits::Neutral && trait != Traits::All)
			icons[trait] = iconCache.GetIcon(*GetSpriteAddress(trait));
	}
	return icons;
}

} // namespace critters
