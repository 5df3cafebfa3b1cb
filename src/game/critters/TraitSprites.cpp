/*
 * Turns a trait mask into one icon handler per single trait, in display order.
 */
#include "game/critters/TraitSprites.h"

namespace critters {

std::vector<TraitSprite> GetTraitSprites(Traits traits) {
	std::vector<TraitSprite> sprites;
	for (const Traits trait : SingleTraits(traits)) {
		// SingleTraits returns only traits that have a table row, so the optional address is
		// filled here.
		sprites.push_back({trait, Make<SpriteAddressableHandler>(*GetSpriteAddress(trait))});
	}
	return sprites;
}

} // namespace critters
