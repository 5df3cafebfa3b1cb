#pragma once

#include <memory>

class Economy;
class RewardPack;

// The gift for the player's first rank-up: the required consumables and coins.
std::shared_ptr<RewardPack> CreateEvolutionGift(const Economy& economy);
