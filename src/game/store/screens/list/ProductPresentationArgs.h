#pragma once

#include "engine/math/Color.h"
#include "game/icons/IAsyncSpriteProvider.h"
#include "game/rewards/Reward.h"
#include "game/store/StoreProductInstanceV2.h"

// How the list store draws one reward. Either picture may be absent.
struct RewardPresentationArgs {
	std::shared_ptr<Reward> reward;
	std::shared_ptr<IAsyncSpriteProvider> rewardSpriteProvider;
	std::shared_ptr<IAsyncSpriteProvider> additionalSpriteProvider; // the set of a relic, the gender of a critter
	int stars = 0;
	Color frameColor = Color::White;
	Color setColor = Color::White;
};

// How the list store draws one product.
struct ProductPresentationArgs {
	std::shared_ptr<StoreProductInstanceV2> product;
	std::int32_t index = 0; // in its section, and so its slot
	bool isLocked = false;
	std::vector<RewardPresentationArgs> rewards; // in the order of the pack
};
