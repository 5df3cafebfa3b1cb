#include "game/badges/BadgeRepository.h"

#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

#include <algorithm>
#include <tuple>

namespace critters {

namespace {

void Sort(BadgeRepository::Badges& badges) {
	std::ranges::sort(badges, {},
		[](const auto& badge) { return std::tuple(badge->category, badge->sortOrder, std::string_view(badge->id)); });
}

} // namespace

void BadgeRepository::Prepare() {
	std::erase(badgeInformationList, nullptr);
	Sort(badgeInformationList);
	FillLookup(badges, badgeInformationList, &BadgeInformation::id);
}

void BadgeRepository::BakeData() {
	BakeLookup(badgeInformationList, badges);
	Sort(badgeInformationList);
}

BadgeRepository::Badges BadgeRepository::GetBadgesByCategory(BadgeCategory category) const {
	Badges found;
	std::ranges::copy_if(badgeInformationList, std::back_inserter(found),
		[category](const auto& badge) { return badge->category == category; });
	return found;
}

std::shared_ptr<BadgeInformation> BadgeRepository::GetBadgeForArea(const AreaIndex& areaIndex) const {
	const Badges found = GetBadgesForArea(areaIndex);
	return found.empty() ? nullptr : found.front();
}

BadgeRepository::Badges BadgeRepository::GetBadgesForArea(const AreaIndex& areaIndex) const {
	Badges found = BadgesWhere<CampaignAreaCondition>(
		[&](const auto& condition) { return condition.Matches(areaIndex); });
	std::erase_if(found, [](const auto& badge) { return badge->category != BadgeCategory::Campaign; });
	return found;
}

BadgeRepository::Badges BadgeRepository::GetBadgesForCritterCapture(std::string_view critterId) const {
	return BadgesWhere<CritterCaptureCondition>([critterId](const auto& condition) {
		return condition.specificCritterId.empty() || condition.specificCritterId == critterId;
	});
}

BadgeRepository::Badges BadgeRepository::GetBadgesForMob(std::string_view mobId) const {
	return BadgesWhere<MobKillCondition>(
		[mobId](const auto& condition) { return condition.specificMobId.empty() || condition.specificMobId == mobId; });
}

BadgeRepository::Badges BadgeRepository::GetBadgesForBattles(
	const std::optional<AreaIndex>& area, std::optional<bool> isPvP) const {
	return BadgesWhere<BattleWinCondition>([&](const auto& condition) {
		const bool areaFits = !area || !condition.specificArea || *area == *condition.specificArea;
		return areaFits && (!isPvP || !condition.isPvP || *isPvP == *condition.isPvP);
	});
}

BadgeRepository::Badges BadgeRepository::GetBadgesForDungeon(std::string_view dungeonId) const {
	return BadgesWhere<DungeonCompletionCondition>([dungeonId](const auto& condition) {
		return dungeonId.empty() || condition.dungeonId.empty() || condition.dungeonId == dungeonId;
	});
}

BadgeRepository::Badges BadgeRepository::GetBadgesForItemType(ItemType itemType) const {
	return BadgesWhere<ItemCollectionCondition>(
		[itemType](const auto& condition) { return condition.itemType == itemType; });
}

void BadgeRepository::List(Members& m) { m("BadgeInformationList", badgeInformationList); }

} // namespace critters
