#pragma once

#include "game/icons/IAsyncSpriteProvider.h"
#include "game/rewards/Reward.h"
#include "game/store/StoreProductInstanceV2.h"
#include "velmora/engine/math/Color.h"

namespace critters {

// How the list store shows a reward. Both images are optional.
struct RewardPresentationArgs {
	std::shared_ptr<Reward> reward;
	std::shared_ptr<IAsyncSpriteProvider> rewardSpriteProvider;
	std::shared_ptr<IAsyncSpriteProvider> additionalSpriteProvider; // the set of equipment, or the gender of a critter
	int stars = 0;
	Color frameColor = Color::White;
	Color setColor = Color::White;
};

// How the list store shows a product.
struct ProductPresentationArgs {
	std::shared_ptr<StoreProductInstanceV2> product;
	std::int32_t index = 0; // the index in its section, which is also its slot
	bool isLocked = false;
	std::vector<RewardPresentationArgs> rewards; // in the order of the pack
};

} // namespace critters
