#pragma once

#include "game/badges/BadgeInformation.h"
#include "velmora/base/collections/OrderedMap.h"

namespace critters {

// All badges, with queries for those that an event counts for.
class BadgeRepository {
public:
	using Badges = std::vector<std::shared_ptr<BadgeInformation>>;

	Badges badgeInformationList; // sorted by category, sort order and id after Prepare
	OrderedMap<std::string, std::shared_ptr<BadgeInformation>> badges;

	void Prepare();
	// Rebuilds the list from the lookup table, and sorts it.
	void BakeData();

	// Throws ArgumentException for an unknown id.
	const BadgeInformation& Item(std::string_view badgeId) const { return *badges.At(badgeId); }
	// Null for an unknown id.
	std::shared_ptr<BadgeInformation> Find(std::string_view badgeId) const { return badges.ValueOr(badgeId, nullptr); }

	Badges GetBadgesByCategory(BadgeCategory category) const;
	Badges GetCampaignBadges() const { return GetBadgesByCategory(BadgeCategory::Campaign); }
	Badges GetDungeonBadges() const { return GetBadgesByCategory(BadgeCategory::Dungeon); }

	// Null if no badge belongs to the stage.
	std::shared_ptr<BadgeInformation> GetBadgeForArea(const AreaIndex& areaIndex) const;
	Badges GetBadgesForArea(const AreaIndex& areaIndex) const;
	Badges GetBadgesForCritterCapture(std::string_view critterId) const;
	Badges GetBadgesForMob(std::string_view mobId) const;
	// An absent filter, here or in the badge, matches everything.
	Badges GetBadgesForBattles(const std::optional<AreaIndex>& area, std::optional<bool> isPvP) const;
	Badges GetBadgesForDungeon(std::string_view dungeonId) const;
	Badges GetBadgesForItemType(ItemType itemType) const;

	template<class Condition>
	Badges GetBadgesByConditionType() const {
		return BadgesWhere<Condition>([](const Condition&) { return true; });
	}
	template<class Condition, class Test>
	Badges BadgesWhere(Test test) const {
		Badges found;
		for (const std::shared_ptr<BadgeInformation>& badge : badgeInformationList) {
			const auto* condition = dynamic_cast<const Condition*>(badge->condition.get());
			if (condition && test(*condition)) found.push_back(badge);
		}
		return found;
	}

	void List(Members& m);
};

} // namespace critters
