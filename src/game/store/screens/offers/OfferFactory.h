#pragma once

#include "game/store/screens/offers/CharacterPackOfferViewController.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

// Creates the layout of a critter pack without a popup.
class OfferFactory final : public Owned {
public:
	explicit OfferFactory(Scope& resolver) : resolver(resolver) {}

	// The controller is not loaded yet. Throws ArgumentException for any other layout.
	std::shared_ptr<IViewController> CreateOfferWithLayout(Checkout::Product product) {
		const OfferLayout layout = product->productData().layout;
		if (layout != OfferLayout::CharacterPack)
			throw ArgumentException("Layout: " + NameOf(layout) + " is out of range");
		return resolver.Create<CharacterPackOfferViewController>(std::move(product));
	}

private:
	Scope& resolver;
};

} // namespace critters
