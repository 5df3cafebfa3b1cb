#pragma once

#include <memory>

namespace critters {

class Economy;
class RewardPack;

// The gift for the player's first rank-up: the required consumables and coins.
std::shared_ptr<RewardPack> CreateEvolutionGift(const Economy& economy);

} // namespace critters
