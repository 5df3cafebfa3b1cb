#pragma once

#include <memory>

class Economy;
class RewardPack;

// What the tutorial gives for the player's first rank-up: the consumables, and the coins to pay for it.
std::shared_ptr<RewardPack> CreateEvolutionGift(const Economy& economy);
