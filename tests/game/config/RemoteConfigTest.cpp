#include "game/config/RemoteConfig.h"
#include "game/config/DataTexts.h"
#include "game/critters/CharacterInformation.h"
#include "game/rewards/RewardPack.h"
#include "game/skills/CharacterSkillInformation.h"
#include "kit/GameLog.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

class RemoteConfigTest : public testing::Test {
protected:
	std::shared_ptr<DataRepositoryAsset> data = FromJson<std::shared_ptr<DataRepositoryAsset>>(R"({
		"EnemyRepository": {"EnemyList": [{"id": "pig", "hp": 20, "attack": 30}]},
		"AreaRepository": {"AreaList": [{"areaIndex": 0, "name": "Meadow"}, {"areaIndex": 1, "name": "Woods"}]},
		"CharacterSkills": {"SkillInformationList": [{"Id": "on", "Enabled": "yes", "Range": "2"},
			{"Id": "off", "Enabled": "no", "Range": "3"}]},
		"CharacterItemRepository": {"CharacterItemBalanceList": [{"Effect": "FlatAttack", "rank": 2, "mainStats": [1]}]},
		"QuestsRepository": {"dailyQuestsConfig": {"Quests": [{"Type": "Login", "TargetScore": 1,
			"RewardPack": {"Rewards": [{"RewardType": "Item", "RewardId": "HardCurrency"}]}}]}},
		"StoreRepository": {"products": [{"ProductId": "coins", "Section": "Coin"}]}})");
	RemoteConfig config{data};
	GameLog log;

	void Set(const char* name, const char* scope) { config.SetScopes({{name, JsonValue::Parse(scope)}}); }
};

TEST_F(RemoteConfigTest, SwitchesAndTabs) {
	Set("FeatureFlags", R"({"StoreV2Enabled": true})");
	EXPECT_TRUE(config.featureFlags().storeV2Enabled);
	EXPECT_TRUE(config.featureFlags().adsEnabled);

	Set("GameViewConfigs", R"({"menuTabs": [2]})");
	std::vector<MenuTabType> tabs;
	for (const MenuTabType tab : config.gameViewConfigs().menuTabs) {
		tabs.push_back(tab);
	}
	using enum MenuTabType;
	EXPECT_EQ(tabs, (std::vector{Shop, Breed, Map, Roster, Train, Dex}));
	EXPECT_EQ(config.gameViewConfigs().profileTtlInSeconds, 3600);
}

TEST_F(RemoteConfigTest, AnUnreadableSettingKeepsThePreviousOne) {
	Set("FeatureFlags", R"({"StoreV2Enabled": true})");
	Set("FeatureFlags", R"({"AdsEnabled": {}})");
	EXPECT_TRUE(config.featureFlags().storeV2Enabled);
	EXPECT_EQ(log.lines.size(), 1u);
}

TEST_F(RemoteConfigTest, EntriesChangeRecordsInPlaceOrAddNewOnes) {
	const auto pig = data->enemyRepository.enemies.At("pig");
	Set("EnemyRepository",
		R"({"Enemies": [{"id": "pig", "hp": 99, "sprite": null}, {"hp": 1}, {"id": "duck", "attack": "x"},
		{"id": "rat", "hp": 5}]})");
	EXPECT_EQ(pig->hp, 99);
	EXPECT_EQ(pig->attack, 30);
	EXPECT_EQ(data->enemyRepository.enemies.At("rat")->hp, 5);
	EXPECT_EQ(data->enemyRepository.enemies.size(), 2u);
	EXPECT_EQ(log.lines.size(), 3u); // the scope itself, and two entries that are no enemies

	data->Prepare();
	EXPECT_TRUE(data->enemyRepository.enemies.Contains("rat"));
}

TEST_F(RemoteConfigTest, AnAreaWithoutNumberIsTheFirst) {
	Set("AreaRepository", R"({"Areas": [{"name": "Changed"}]})");
	EXPECT_EQ(data->areaRepository.areas.At(0)->areaName, "Changed");
	Set("AreaRepository", R"({"Areas": {}})");
	EXPECT_EQ(log.lines.back(), "warning: Failed to read remote Areas json");
}

TEST_F(RemoteConfigTest, EntriesWithKindsOfANewerVersionAreIgnored) {
	Set("AreaRepository", R"({"Areas": [{"areaIndex": 1, "name": "New", "gearType": 77}]})");
	Set("CharacterRepository", R"({"Characters": [{"Id": "yeti", "Rarity": 77}, {"Id": "newt", "Rarity": 1}]})");
	EXPECT_EQ(data->areaRepository.areas.At(1)->areaName, "Woods");
	ASSERT_EQ(data->characterRepository.characterInformationList.size(), 1u);
	EXPECT_EQ(data->characterRepository.characterInformationList[0]->id, "newt");
}

TEST_F(RemoteConfigTest, NumbersWithWhichTheGameWouldHangAreRefused) {
	for (const char* number :
		{R"("gearPerHourAfkMode": 1e9)", R"("gearPerHourAfkMode": -1)", R"("gearPerHourAfkMode": "NaN")",
			R"("levels": [{"waves": [{"EnemyCountDatas": [{"enemyCount": 999999999}]}]}])",
			R"("levels": [{"bossWave": {"EnemyCountDatas": [{"enemyCount": 999999999}]}}])"}) {
		Set("AreaRepository", (R"({"Areas": [{"areaIndex": 1, "name": "New", )" + std::string(number) + "}]}").c_str());
		EXPECT_EQ(data->areaRepository.areas.At(1)->areaName, "Woods") << number;
	}
	EXPECT_THROW(Set("DungeonsRepository", R"({"DungeonConfigs": [{"Id": "cave", "Difficulties": [{"waves":
		[{"EnemyCountDatas": [{"enemyCount": 999999999}]}]}]}]})"),
		JsonException);
}

TEST_F(RemoteConfigTest, LevelOverridesChangeNothing) {
	const std::string before = ToJson(data->areaRepository);
	Set("AreaRepository", R"({"Areas": [{"areaIndex": 1, "LevelOverrides": [{"Index": 2, "Coins": 9}, {}, null]}]})");
	EXPECT_EQ(ToJson(data->areaRepository), before);
	EXPECT_EQ(log.lines.size(), 3u); // the scope itself, and two entries that name no level
}

TEST_F(RemoteConfigTest, KeysMayStandBesideTheRecord) {
	Set("CharacterItemBalanceRepository", R"({"CharacterItems": [{"Key": {"Item1": 1, "Item2": 2}, "subStats": [7]},
		{"Key": "{\"Item1\": 1, \"Item2\": 3}", "mainStats": [9]}, {"mainStats": [8]}]})");
	const auto& items = data->characterItemRepository.characterItemBalanceMap;
	EXPECT_EQ(items.At({CharacterItemEffect::FlatAttack, 2})->subStatValues, Array<std::int32_t>{7});
	EXPECT_EQ(items.At({CharacterItemEffect::FlatAttack, 3})->mainStatValues, Array<std::int32_t>{9});
	EXPECT_EQ(items.size(), 2u);

	Set("QuestRepository", R"({"Quests": [{"Id": {"QuestType": 1, "QuestDifficulty": 0}, "TargetScore": 30}]})");
	EXPECT_EQ(data->questsRepository.questMap.At({QuestType::Login, QuestDifficulty::Easy})->targetScore, 30);
	Set("CritterSkillSlotSystemRepository", R"({"CritterSkillSlots": [{"Id": 4, "levelAvailable": 13}]})");
	EXPECT_EQ(data->critterSkillSlotSystemRepository.GetLevelToUnlockSkill(4), 13);
	EXPECT_EQ(data->critterSkillSlotSystemRepository.GetLevelToUnlockSkill(5), 99);
}

TEST_F(RemoteConfigTest, SkillsFromTheServiceAreKnownEnabledOrNot) {
	EXPECT_FALSE(data->characterSkills.skills.Contains("off"));
	Set("CharacterSkillRepository", R"({"Skills": [{"Id": "off", "Enabled": "yes"}, {"Id": "on", "Enabled": "no"},
		{"Id": "new"}]})");
	EXPECT_EQ(data->characterSkills.skills.At("off")->range, 3);
	EXPECT_FALSE(data->characterSkills.skills.At("on")->enabled);
	EXPECT_TRUE(data->characterSkills.skills.Contains("new"));
}

TEST_F(RemoteConfigTest, ANameFromTheServiceIsNotTranslated) {
	Set("CharacterRepository", R"({"Characters": [{"Id": "cat", "Name": "Tom"}, {"Id": "dog"}]})");
	const std::string translation = "Rex";
	Translate(*data, [&](std::string_view) { return &translation; });
	EXPECT_EQ(data->characterRepository.Item("cat").name, "Tom");
	EXPECT_EQ(data->characterRepository.Item("dog").name, "Rex");
}

TEST_F(RemoteConfigTest, OffersStandBehindTheShippedProducts) {
	Set("Offers", R"({"one": {"ProductId": "more coins", "Section": 6}, "two": {"ProductId": "gems", "Section": 7}})");
	const StoreRepository& store = config.storeRepository();
	EXPECT_EQ(store.productsBySection[6].back()->productId, "more coins");
	EXPECT_EQ(store.productsMap.size(), 3u);
	EXPECT_THROW(Set("Offers", R"({"one": {"ProductId": "coins"}})"), ArgumentException);
}

TEST_F(RemoteConfigTest, OffersOfANewerVersionAreIgnored) {
	const auto offerOf = [](const char* reward) {
		return std::string(R"({"new": {"Content": {"Rewards": [)") + reward + "]}}}";
	};
	const auto relicWith = [&](const std::string& key, const char* value) {
		return offerOf(
			(R"({"RewardType": 2, "Metadata": [{"Key": ")" + key + R"(", "Value": ")" + value + "\"}]}").c_str());
	};
	const std::string offers[] = {relicWith("EquipmentSlot", "Hat"), relicWith("EquipmentSlot", "77"),
		relicWith("EquipmentSlot", "Undefined"), relicWith("Rank", "high"), relicWith("MainEffect", "Glow"),
		relicWith("SecondaryEffect3", "77"), R"({"new": {"Section": 77}})", R"({"new": {"Section": "Moon"}})",
		R"({"new": {"Price": {"PriceType": 77}}})", offerOf(R"({"RewardType": 77})"),
		offerOf(R"({"RewardId": "HardCurrency"})"), offerOf(R"({"RewardType": 1, "RewardId": "Moonstone"})"),
		offerOf(R"({"RewardType": 1, "RewardId": "Undefined"})"), offerOf(R"({"RewardType": 2, "RewardId": "77"})"),
		offerOf(R"({"RewardType": 3, "RewardId": "newt"})")};
	for (const std::string& offer : offers) {
		Set("Offers", offer.c_str());
		EXPECT_EQ(config.storeRepository().productsMap.size(), 1u) << offer;
	}
	config.SetScopes({{"Offers", JsonValue::Parse(offerOf(R"({"RewardType": 3, "RewardId": "newt"})"))},
		{"CharacterRepository", JsonValue::Parse(R"({"Characters": [{"Id": "newt", "Rarity": 1}]})")}});
	EXPECT_EQ(config.storeRepository().productsMap.size(), 2u) << "the same configuration brings the critter";
	Set("Offers",
		R"({"relic": {"ProductId": "relic", "Content": {"Rewards": [{"RewardType": 2, "RewardId": "FreezeChance",
		"Metadata": [{"Key": "EquipmentSlot", "Value": "HeadWear"}, {"Key": "MainEffect", "Value": "FlatAttack"}]}]}}})");
	EXPECT_EQ(config.storeRepository().productsMap.size(), 3u);
}

TEST_F(RemoteConfigTest, ChoresThatThisVersionCannotPayOrShowAreIgnored) {
	const std::string gems = R"({"RewardType": 1, "RewardId": "HardCurrency"})";
	const auto choreOf = [](const std::string& id, const std::string& rewards) {
		return R"({"Quests": [{"TargetScore": 9, "Id": {)" + id + R"(}, "RewardPack": {"Rewards": [)" + rewards +
			"]}}]}";
	};
	const std::string chores[] = {choreOf(R"("QuestType": 77)", gems), choreOf(R"("QuestDifficulty": 1)", gems),
		choreOf(R"("QuestType": 1, "QuestDifficulty": 77)", gems),
		choreOf(R"("QuestType": 1)", gems + R"(, {"RewardType": 77})"),
		choreOf(R"("QuestType": 1)", gems + R"(, {"RewardType": 1, "RewardId": "Moonstone"})"),
		choreOf(R"("QuestType": 1)", gems + R"(, {"RewardType": 1, "RewardId": "Undefined"})"),
		choreOf(R"("QuestType": 1)", gems + R"(, {"RewardType": 3, "RewardId": "fox"})"),
		choreOf(R"("QuestType": 2)", "")};
	const auto& quests = data->questsRepository.questMap;
	const auto& login = *quests.At({QuestType::Login, QuestDifficulty::Easy});
	for (const std::string& chore : chores) {
		Set("QuestRepository", chore.c_str());
		EXPECT_EQ(quests.size(), 1u) << chore;
		EXPECT_EQ(login.targetScore, 1) << chore;
	}
	Set("QuestRepository", choreOf(R"("QuestType": 1)", gems).c_str());
	EXPECT_EQ(login.targetScore, 9);
}

TEST_F(RemoteConfigTest, TwinsInARemoteTableFailTheMerge) {
	EXPECT_THROW(Set("EconomyRepository", R"({"CoinsPerBoss": [{"Coins": 1}, {"Coins": 2}]})"), ArgumentException);
}

TEST_F(RemoteConfigTest, NothingAndOtherScopesChangeNothing) {
	const std::string before = ToJson(*data);
	Set("EconomyRepository", "null");
	Set("AreaRepository", R"({"Areas": [null]})");
	Set("DungeonsRepository", R"({"DungeonConfigs": [null]})");
	Set("Offers", R"({"one": null})");
	Set("BadgeRepository", R"({"Badges": [{"Id": "new"}]})");
	Set("Anything", "{}");
	EXPECT_EQ(ToJson(*data), before);
}
