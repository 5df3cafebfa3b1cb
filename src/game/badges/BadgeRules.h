#pragma once

#include <cstdint>
#include <memory>
#include <vector>

class Economy;
class RewardPack;
struct BadgeDexEntry;
struct BadgeInformation;
struct BadgeTierInfo;

// The rules of badges that the dex service and its backend must apply alike.
namespace BadgeRules {

// A copy of the tier's own pack; a tier without one pays a few gems.
std::shared_ptr<RewardPack> RewardOf(const BadgeTierInfo& tier, const Economy& economy);

// Notes the device's time for the tiers that the entry has reached since it had the old score, and gives their indexes
// in ascending order.
std::vector<std::int32_t> RecordNewTiers(const BadgeInformation& badge, BadgeDexEntry& entry, std::int32_t oldScore);

} // namespace BadgeRules
