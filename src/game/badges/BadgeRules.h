#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace critters {

class Economy;
class RewardPack;
struct BadgeDexEntry;
struct BadgeInformation;
struct BadgeTierInfo;

// Rules for badges that the dex service and its backend share.
namespace BadgeRules {

// A copy of the tier's rewards. A tier without rewards gives a few gems.
std::shared_ptr<RewardPack> RewardOf(const BadgeTierInfo& tier, const Economy& economy);

// Records the current time for the tiers that were achieved since oldScore. Returns their indices in ascending order.
std::vector<std::int32_t> RecordNewTiers(const BadgeInformation& badge, BadgeDexEntry& entry, std::int32_t oldScore);

} // namespace BadgeRules

} // namespace critters
