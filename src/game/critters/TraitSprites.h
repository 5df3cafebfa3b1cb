#pragma once

#include "game/critters/Traits.h"
#include "game/icons/SpriteAddressableHandler.h"

#include <vector>

namespace critters {

struct TraitSprite {
	Traits trait;
	std::shared_ptr<SpriteAddressableHandler> sprite;
};

// The icons of all traits in a mask. The caller disposes them.
std::vector<TraitSprite> GetTraitSprites(Traits traits);

} // namespace critters
