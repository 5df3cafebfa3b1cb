#pragma once

#include <cstdint>
#include <string>

namespace critters {

// Changes the scores of badges, and tells which rewards can be collected. Unknown badges are ignored.
class IBadgeService {
public:
	virtual ~IBadgeService() = default;
	virtual void AddBadgeScore(const std::string& badgeId, std::int32_t scoreToAdd) = 0;
	virtual void SetBadgeScore(const std::string& badgeId, std::int32_t score) = 0;
	// True if the badge has a tier that is not achieved yet.
	virtual bool CanUnlockBadge(const std::string& badgeId) const = 0;
	virtual bool CanCollectBadge(const std::string& badgeId) const = 0;
	virtual bool CanCollectBadgeTier(const std::string& badgeId, std::int32_t tierIndex) const = 0;
};

} // namespace critters
