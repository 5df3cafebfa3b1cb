#pragma once

#include "game/debug/BaseCheatsContainer.h"

namespace critters {

class BadgeRepository;
class IBadgeService;
struct BadgeInformation;

// Debug options to change badges and to log their state.
class BadgesCheatsContainer : public BaseCheatsContainer {
public:
	BadgesCheatsContainer(CheatServices& services, IBadgeService& badgeService, const BadgeRepository& badgeRepository)
		: BaseCheatsContainer(services), badgeService(badgeService), badgeRepository(badgeRepository) {}

	const char* name() const override { return "Badges"; }
	std::vector<DebugOption> GetOptions() override;

private:
	void AddBadgeScore();
	void UnlockAllTiers();
	void LockAllBadges();
	void ListAvailableBadges();
	void ShowBadgeStatus();

	// Returns null and logs the given problem if the badge does not exist.
	std::shared_ptr<BadgeInformation> FindBadge(const char* problem) const;
	void ListBadgeIds() const;
	std::string Describe(const BadgeInformation& badge) const;

	IBadgeService& badgeService;
	const BadgeRepository& badgeRepository;
	std::string badgeId = "area_0";
	std::int32_t scoreToAdd = 1;
};

} // namespace critters
