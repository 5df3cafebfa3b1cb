#include "game/critters/TraitSprites.h"

std::vector<TraitSprite> GetTraitSprites(Traits traits) {
	std::vector<TraitSprite> sprites;
	for (const Traits trait : SingleTraits(traits)) {
		sprites.push_back({trait, Make<SpriteAddressableHandler>(*GetSpriteAddress(trait))});
	}
	return sprites;
}
