#pragma once

#include "base/Owned.h"

#include <cstdint>
#include <memory>
#include <vector>

class RewardPack;
class RewardsFactory;
struct DungeonDifficultyData;

// Draws what the waves of a dungeon give. A pack lists experience, then relics, then items by type; its stable hash
// depends on that order.
class WaveRewardDrafter : public Owned {
public:
	explicit WaveRewardDrafter(RewardsFactory& rewardsFactory) : rewardsFactory(rewardsFactory) {}

	// One pack for each wave, also an empty one.
	std::vector<std::shared_ptr<RewardPack>> DraftRewardPacks(
		const DungeonDifficultyData& difficulty, std::int32_t level);

private:
	std::shared_ptr<RewardPack> DraftRewardPack(
		const DungeonDifficultyData& difficulty, std::int32_t level, std::int32_t waveIndex);

	RewardsFactory& rewardsFactory;
};
