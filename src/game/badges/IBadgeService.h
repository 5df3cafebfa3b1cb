#pragma once

#include <cstdint>
#include <string>

// Moves badges on, for the screens and in the save, and tells which rewards wait. Badges that do not exist stay out of
// everything.
class IBadgeService {
public:
	virtual ~IBadgeService() = default;
	virtual void AddBadgeScore(const std::string& badgeId, std::int32_t scoreToAdd) = 0;
	virtual void SetBadgeScore(const std::string& badgeId, std::int32_t score) = 0;
	// Whether a tier is still out of reach.
	virtual bool CanUnlockBadge(const std::string& badgeId) const = 0;
	virtual bool CanCollectBadge(const std::string& badgeId) const = 0;
	virtual bool CanCollectBadgeTier(const std::string& badgeId, std::int32_t tierIndex) const = 0;
};
