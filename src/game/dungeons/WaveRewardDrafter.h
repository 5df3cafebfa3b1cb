#pragma once

#include "velmora/base/Owned.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace critters {

class RewardPack;
class RewardsFactory;
struct DungeonDifficultyData;

// Draws the rewards of a dungeon's waves. A pack lists experience, then equipment, then items by type. Keep that order,
// since the pack's stable hash depends on it.
class WaveRewardDrafter : public Owned {
public:
	explicit WaveRewardDrafter(RewardsFactory& rewardsFactory) : rewardsFactory(rewardsFactory) {}

	// Returns one pack for each wave, which may be empty.
	std::vector<std::shared_ptr<RewardPack>> DraftRewardPacks(
		const DungeonDifficultyData& difficulty, std::int32_t level);

private:
	std::shared_ptr<RewardPack> DraftRewardPack(
		const DungeonDifficultyData& difficulty, std::int32_t level, std::int32_t waveIndex);

	RewardsFactory& rewardsFactory;
};

} // namespace critters
