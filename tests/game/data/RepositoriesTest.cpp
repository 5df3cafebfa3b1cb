#include "game/badges/BadgeRepository.h"
#include "game/campaign/AreaRepository.h"
#include "game/rewards/RewardPack.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/CharacterSkillRepository.h"
#include "game/store/StoreRepository.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

TEST(Repositories, BakingAreasNumbersTheirWaves) {
	auto areas = FromJson<AreaRepository>(R"({"AreaList": [
		{"areaIndex": 0, "levels": [{"waves": [{}, {"index": 7}]}, {"waves": [{"index": 7}]}]},
		{"areaIndex": 1}, {"areaIndex": 2, "levels": [{"waves": [{"index": 7}]}]}]})");
	areas.Prepare();
	areas.areas.Set(3, std::make_shared<AreaData>());
	areas.BakeData();
	ASSERT_EQ(areas.areaList.size(), 4u);
	EXPECT_EQ(areas.areaList[0]->levels[0].waves[1].index, 1);
	EXPECT_EQ(areas.areaList[0]->levels[1].waves[0].index, 0);
	EXPECT_EQ(areas.areaList[2]->levels[0].waves[0].index, 7); // behind an area without levels
}

TEST(Repositories, BakedBadgesKeepTheirOrder) {
	BadgeRepository badges;
	for (const char* id : {"b", "c", "a"}) {
		badges.badges.Set(id, std::make_shared<BadgeInformation>());
		badges.badges.At(id)->id = id;
	}
	badges.BakeData();
	EXPECT_EQ(badges.badgeInformationList.front()->id, "a");
	EXPECT_EQ(badges.badgeInformationList.back()->id, "c");
}

TEST(Repositories, EnabledSkillsComeFirst) {
	auto skills = FromJson<CharacterSkillRepository>(R"({"SkillInformationList": [{"Id": "a", "Enabled": "no"},
		{"Id": "c", "Enabled": "yes"}, {"Id": "b", "Enabled": "yes"}]})");
	skills.OrganizeSkills();
	std::string ids;
	for (const auto& skill : skills.skillInformationList) {
		ids += skill->id;
	}
	EXPECT_EQ(ids, "bca");
}

TEST(Repositories, ProductsAreNumberedWithinTheirSection) {
	auto store = FromJson<StoreRepository>(R"({"products": [{"ProductId": "a", "Section": "Coin"},
		{"ProductId": "b", "Section": "Gem"}, {"ProductId": "c", "Section": "Coin"}]})");
	store.FixOrdering();
	EXPECT_EQ(store.products[1]->displayOrderInSection, 0);
	EXPECT_EQ(store.products[2]->displayOrderInSection, 1);
}
