#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/time/DateTime.h"

#include <optional>
#include <string>
#include <vector>

namespace velmora {
class Members;
}

namespace critters {

struct BadgeInformation;

// The player's progress on one badge, which is part of the save. The badge information may be null if the badge no
// longer exists.
struct BadgeDexEntry {
	std::string badgeId;
	std::int32_t currentScore = 0;
	std::vector<std::int32_t> collectedTiers;                      // in ascending order
	OrderedMap<std::int32_t, std::int64_t> tierAchievedTimestamps; // seconds since 1970

	std::int32_t GetCurrentTierIndex(const BadgeInformation* badgeInfo) const;
	bool IsTierAchieved(std::int32_t tierIndex, const BadgeInformation* badgeInfo) const;
	bool IsTierRewardCollected(std::int32_t tierIndex) const;
	// The lowest achieved tier whose reward is not collected, or -1.
	std::int32_t GetNextUncollectedTier(const BadgeInformation* badgeInfo) const;
	void CollectTierReward(std::int32_t tierIndex);
	// The progress from the current tier to the next, 0 to 100.
	float GetCurrentTierProgress(const BadgeInformation* badgeInfo) const;
	bool AreAllTierRewardsCollected(const BadgeInformation* badgeInfo) const;
	bool AreAllTiersAchieved(const BadgeInformation* badgeInfo) const;

	// Does nothing if the tier already has a timestamp.
	void RecordTierAchievement(std::int32_t tierIndex, std::int64_t timestampUtc);
	std::int64_t GetTierAchievedTimestamp(std::int32_t tierIndex) const;
	std::optional<DateTime> GetTierAchievedDateTimeUtc(std::int32_t tierIndex) const;

	void List(Members& m);
};

} // namespace critters
