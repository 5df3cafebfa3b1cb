#pragma once

#include "game/critters/Traits.h"
#include "game/icons/SpriteAddressableHandler.h"

#include <vector>

struct TraitSprite {
	Traits trait;
	std::shared_ptr<SpriteAddressableHandler> sprite;
};

// The pictures of a mask's traits, one after the other. Whoever asks disposes them.
std::vector<TraitSprite> GetTraitSprites(Traits traits);
