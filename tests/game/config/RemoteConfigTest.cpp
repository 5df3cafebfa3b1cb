#include "game/config/RemoteConfig.h"
#include "game/config/DataTexts.h"
#include "game/config/RemoteConfigManager.h"
#include "game/critters/CharacterInformation.h"
#include "game/rewards/RewardPack.h"
#include "game/skills/CharacterSkillInformation.h"
#include "kit/GameLog.h"
#include "velmora/base/records/Record.h"
#include "velmora/engine/assets/Assets.h"

#include <gtest/gtest.h>

// Scopes of the configuration service over the shipped data.
class RemoteConfigTest : public testing::Test {
protected:
	RemoteConfigTest() {
		Catalogue::Open({"build/content"});
		data = RemoteConfigManager::ReadDataSet("default");
		config.emplace(data);
	}

	void Set(const char* name, const std::string& scope) { config->SetScopes({{name, JsonValue::Parse(scope)}}); }
	// How many parts of the configuration were ignored, each with one line in the log.
	std::ptrdiff_t ignored() const {
		return std::ranges::count_if(log.lines, [](const auto& line) { return line.contains("is ignored: "); });
	}

	std::shared_ptr<DataRepositoryAsset> data;
	std::optional<RemoteConfig> config;
	GameLog log;
};

TEST_F(RemoteConfigTest, SwitchesAndTabs) {
	Set("FeatureFlags", R"({"StoreV2Enabled": true})");
	EXPECT_TRUE(config->featureFlags().storeV2Enabled);
	EXPECT_TRUE(config->featureFlags().adsEnabled);
	Set("FeatureFlags", R"({"StoreV2Enabled": {}, "AdsEnabled": false})");
	EXPECT_TRUE(config->featureFlags().storeV2Enabled) << "what cannot be read stays as it was";
	EXPECT_FALSE(config->featureFlags().adsEnabled);
	Set("FeatureFlags", "[]");
	EXPECT_FALSE(config->featureFlags().adsEnabled);
	EXPECT_EQ(ignored(), 2);
	Set("FeatureFlags", R"({"LeaderboardEnabled": true})");
	EXPECT_TRUE(config->featureFlags().storeV2Enabled) << "what the service does not send stays as it was";

	Set("GameViewConfigs", R"({"menuTabs": null})");
	Set("GameViewConfigs", R"({"menuTabs": [2]})");
	std::vector<MenuTabType> tabs;
	for (const MenuTabType tab : config->gameViewConfigs().menuTabs) tabs.push_back(tab);
	using enum MenuTabType;
	EXPECT_EQ(tabs, (std::vector{Shop, Breed, Map, Roster, Train, Dex}));
	EXPECT_EQ(config->gameViewConfigs().profileTtlInSeconds, 3600);
}

TEST_F(RemoteConfigTest, EntriesChangeRecordsInPlaceOrAddNewOnes) {
	const auto pig = data->enemyRepository.enemies.At("wild_pig");
	const int attack = pig->attack;
	Set("EnemyRepository", R"({"Enemies": [{"id": "wild_pig", "hp": 99}, {"hp": 1}, {"id": "rat", "hp": 5}]})");
	EXPECT_EQ(pig->hp, 99);
	EXPECT_EQ(pig->attack, attack);
	EXPECT_EQ(data->enemyRepository.enemies.At("rat")->hp, 5);
	EXPECT_EQ(ignored(), 1);
	Set("AreaRepository", R"({"Areas": [{"name": "Changed"}]})");
	EXPECT_EQ(data->areaRepository.areas.At(0)->areaName, "Changed") << "an area without a number is the first";
}

// What breaks a rule of the game's data, or cannot be read.
constexpr std::pair<const char*, const char*> Ignored[] = {
	{"AreaRepository", R"({"Areas": [{"areaIndex": 1, "gearType": 77}]})"},
	{"AreaRepository", R"({"Areas": [{"areaIndex": 1, "gearPerHourAfkMode": 1e9}]})"},
	{"AreaRepository", R"({"Areas": [{"areaIndex": 1, "gearPerHourAfkMode": "NaN"}]})"},
	{"AreaRepository", R"({"Areas": [{"areaIndex": 1, "levels": []}]})"},
	{"AreaRepository", R"({"Areas": [{"areaIndex": 1, "scenarioPrefabAddress": "the moon"}]})"},
	{"AreaRepository", R"({"Areas": [{"areaIndex": 1, "captureCritterPercentages": [{"critterId": "yeti"}]}]})"},
	{"CharacterItemBalanceRepository", R"({"CharacterItems": [{"Key": {"Item1": 1, "Item2": 2}, "subStats": []}]})"},
	{"CharacterSkillRepository", R"({"Skills": [{"Id": "tackle", "CooldownPerRank": "1,2"}]})"},
	{"CharacterSkillRepository", R"({"Skills": [{"Id": "tackle", "BaseValuePerRank": "0,0,0,0,0"}]})"},
	{"CharacterRepository", R"({"Characters": [{"Id": "yeti", "Rarity": 77, "SpeciesPassiveId": "passive_pig"}]})"},
	{"CharacterRepository", R"({"Characters": [{"Id": "pig", "SpeciesPassiveId": "glow"}]})"},
	{"CharacterRepository", R"({"Characters": [{"Id": "pig", "Role": 0}]})"},
	{"EnemyRepository", R"({"Enemies": [{"id": "wild_pig", "autoAttack": "glow"}]})"},
	{"EnemyRepository", R"({"Enemies": [{"id": "wild_pig", "hp": 9000, "attack": 0}]})"},
	{"EnemyRepository", R"({"Enemies": [{"id": "wild_pig", "attack": 99999}]})"},
	{"CritterSkillSlotSystemRepository", R"({"CritterSkillSlots": [{"Id": 77}]})"},
	{"CritterSkillSlotSystemRepository", R"({"CritterSkillSlots": [{"Id": 1, "levelAvailable": 6}]})"},
	{"DifficultyRepository", R"({"Difficulties": [{"Id": 1, "RuneBossRankDrop": "50|49"}]})"},
	{"QuestRepository", R"({"Quests": [{"Id": {"QuestType": 77}, "TargetScore": 1}]})"},
	{"QuestRepository", R"({"Quests": [{"Id": {"QuestType": 1}, "RewardPack": {"Rewards": [
		{"RewardType": "Character", "RewardId": "pig", "RewardAmount": 1}]}}]})"},
	{"EconomyRepository", R"({"CoinsPerBoss": [{"Coins": 1}, {"Coins": 2}]})"}, // twins
	{"EconomyRepository", R"({"IncreaseXpByRank": [1]})"},
	{"EconomyRepository", R"({"GachaWeightsPerRarity": [1, 0, 0, 0, 0, 0]})"}, // no egg could hatch
	{"DungeonsRepository", R"({"DungeonConfigs": [{"Id": "spore_treasury", "Difficulties": []}]})"},
	{"Offers", R"({"again": {"ProductId": "bundle_keys"}})"},
	{"Offers", R"({"empty": {"ProductId": "empty", "Section": 6}})"},
	{"Offers", R"({"priceless": {"ProductId": "priceless", "Section": 5, "Price": {"PriceType": 1, "IsDynamic": true},
		"RewardDraftSpecs": {"Rewards": [{"RewardType": 1, "ItemType": 3, "Probability": 1000, "Amount": 1}]}}})"},
	{"Offers", R"({"negative": {"ProductId": "negative", "Section": 5, "Price": {"PriceType": 1, "Value": -1},
		"RewardDraftSpecs": {"Rewards": [{"RewardType": 1, "ItemType": 3, "Probability": 1000, "Amount": 1}]}}})"},
	{"Offers", R"({"by chance": {"ProductId": "by chance", "Section": 5, "Price": {"PriceType": 1, "Value": 1},
		"RewardDraftSpecs": {"Rewards": [{"RewardType": 1, "ItemType": 3, "Amount": 1}]}}})"},
};

TEST_F(RemoteConfigTest, WhatBreaksARuleIsIgnoredWithOneLine) {
	for (const auto& [name, scope] : Ignored) {
		const std::string before = ToJson(*data);
		log.lines.clear();
		Set(name, scope);
		EXPECT_EQ(ignored(), 1) << scope;
		if (std::string_view(name) != "DungeonsRepository") EXPECT_EQ(ToJson(*data), before) << scope;
	}
	EXPECT_EQ(data->dungeonsRepository.dungeonConfigMap.At("spore_treasury")->difficulties.size(), 1u);
}

TEST_F(RemoteConfigTest, AreasWithEnemiesThatCannotBeFoughtAreIgnored) {
	const std::pair<const char*, JsonValue> faults[] = {
		{"critterId", "yeti"}, {"rank", 6}, {"stageType", 2}, {"enemyCount", 999999999}};
	for (const auto& [member, value] : faults) {
		JsonValue area = ToJsonValue(*data->areaRepository.areas.At(1));
		JsonValue& enemies = area["levels"].Items()[3]["waves"].Items()[0]["EnemyCountDatas"].Items()[0];
		(enemies.Find(member) ? enemies : enemies["enemyAreaData"])[member] = value;
		area["name"] = "Changed";
		Set("AreaRepository", R"({"Areas": [)" + area.Write() + "]}");
		EXPECT_NE(data->areaRepository.areas.At(1)->areaName, "Changed") << member;
	}
}

TEST_F(RemoteConfigTest, DungeonsFromTheServiceReplaceTheShippedOnes) {
	const auto& dungeons = data->dungeonsRepository.dungeonConfigMap;
	ASSERT_GT(dungeons.size(), 1u);
	JsonValue dungeon = ToJsonValue(*dungeons.At("spore_treasury"));
	dungeon["Name"] = "Changed";
	Set("DungeonsRepository", R"({"DungeonConfigs": [)" + dungeon.Write() + "]}");
	EXPECT_EQ(dungeons.size(), 1u);
	EXPECT_EQ(dungeons.At("spore_treasury")->name, "Changed");
}

// Whoever picks a party for the dungeon is shown the sets of its relics.
TEST_F(RemoteConfigTest, ADungeonWithRelicsOfNoSetIsIgnored) {
	JsonValue dungeon = ToJsonValue(*data->dungeonsRepository.dungeonConfigMap.At("iron_wardrobe"));
	dungeon["Difficulties"].Items()[0]["Levels"].Items()[0]["EquipmentSetWeights"].Add(
		JsonValue::Parse(R"({"Weight": 1})"));
	Set("DungeonsRepository", R"({"DungeonConfigs": [)" + dungeon.Write() + "]}");
	EXPECT_EQ(ignored(), 1);
}

TEST_F(RemoteConfigTest, AnOfferMayLeaveTheSetOfARelicToChance) {
	Set("Offers",
		R"({"new": {"ProductId": "new", "Section": 6, "Price": {"PriceType": 1, "Value": 1}, "PurchaseLimit": 1,
		"RewardDraftSpecs": {"Rewards": [{"RewardType": 2, "Amount": 1, "Probability": 1000}],
			"EquipmentDraftSpecs": {"EquipmentSetWeights": [{"Weight": 1}]}}}})");
	EXPECT_TRUE(config->storeRepository().productsMap.Contains("new"));
}

TEST_F(RemoteConfigTest, OffersThatCannotBeSoldAreIgnored) {
	const auto set = [&](const std::string& reward, const std::string& terms = R"("Price": {"PriceType": 1, "Value": 1},
		"PurchaseLimit": 1)") {
		Set("Offers",
			R"({"new": {"ProductId": "new", "Section": 6, )" + terms + R"(, "Content": {"Rewards": [)" + reward +
				"]}}}");
		return config->storeRepository().productsMap.Contains("new");
	};
	const auto relicWith = [](const std::string& key, const std::string& value) {
		return R"({"RewardType": 2, "RewardAmount": 1, "Metadata": [{"Key": ")" + key + R"(", "Value": ")" + value +
			"\"}]}";
	};
	const std::string rewards[] = {relicWith("EquipmentSlot", "Hat"), relicWith("EquipmentSlot", "77"),
		relicWith("Rank", "high"), relicWith("MainEffect", "Glow"), relicWith("SecondaryEffect3", "77"),
		R"({"RewardType": 77, "RewardAmount": 1})", R"({"RewardType": 1, "RewardId": "Moonstone", "RewardAmount": 1})",
		R"({"RewardType": 1, "RewardId": "TamingCharm", "RewardAmount": -5})",
		R"({"RewardType": 3, "RewardId": "newt", "RewardAmount": 1})"};
	for (const std::string& reward : rewards) EXPECT_FALSE(set(reward)) << reward;
	Set("CharacterRepository", R"({"Characters": [{"Id": "newt", "Rarity": 1, "SpeciesPassiveId": "passive_pig"}]})");
	const std::string newt = rewards[std::size(rewards) - 1];
	for (const char* terms : {R"("PurchaseLimit": 1)", R"("Price": {"PriceType": 1, "Value": 1})",
			 R"("Price": {"PriceType": 1}, "PurchaseLimit": 1)"})
		EXPECT_FALSE(set(newt, terms)) << terms;
	EXPECT_TRUE(set(newt)) << "the service has brought the critter";
}

TEST_F(RemoteConfigTest, LevelOverridesChangeNothing) {
	const std::string before = ToJson(data->areaRepository);
	Set("AreaRepository", R"({"Areas": [{"areaIndex": 1, "LevelOverrides": [{"Index": 2, "Coins": 9}, {}, null]}]})");
	EXPECT_EQ(ToJson(data->areaRepository), before);
	EXPECT_EQ(log.lines.size(), 3u); // the scope itself, and two entries that name no level
}

TEST_F(RemoteConfigTest, KeysMayStandBesideTheRecord) {
	Set("CharacterItemBalanceRepository",
		R"({"CharacterItems": [{"Key": {"Item1": 1, "Item2": 2}, "subStats": [7, 7, 7, 7, 7]},
		{"Key": "{\"Item1\": 1, \"Item2\": 3}", "subStats": [9, 9, 9, 9, 9]}, {"subStats": [8, 8, 8, 8, 8]}]})");
	const auto& items = data->characterItemRepository.characterItemBalanceMap;
	EXPECT_EQ(items.At({CharacterItemEffect::FlatAttack, 2})->subStatValues.front(), 7);
	EXPECT_EQ(items.At({CharacterItemEffect::FlatAttack, 3})->subStatValues.front(), 9);
	Set("QuestRepository", R"({"Quests": [{"Id": {"QuestType": 1, "QuestDifficulty": 0}, "TargetScore": 30}]})");
	EXPECT_EQ(data->questsRepository.questMap.At({QuestType::Login, QuestDifficulty::Easy})->targetScore, 30);
	Set("CritterSkillSlotSystemRepository", R"({"CritterSkillSlots": [{"Id": 4, "levelAvailable": 13}]})");
	EXPECT_EQ(data->critterSkillSlotSystemRepository.GetLevelToUnlockSkill(4), 13);
}

TEST_F(RemoteConfigTest, SkillsFromTheServiceAreKnownEnabledOrNot) {
	Set("CharacterSkillRepository", R"({"Skills": [{"Id": "tackle", "Enabled": "no"}]})");
	EXPECT_FALSE(data->characterSkills.skills.At("tackle")->enabled);
}

TEST_F(RemoteConfigTest, ANameFromTheServiceIsNotTranslated) {
	Set("CharacterRepository",
		R"({"Characters": [{"Id": "pig", "Name": "Tom"}, {"Id": "duck"}, {"Id": "fox", "Name": "Tim", "Hp": 0}]})");
	const std::string translation = "Rex";
	Translate(*data, [&](std::string_view) { return &translation; });
	EXPECT_EQ(data->characterRepository.Item("pig").name, "Tom");
	EXPECT_EQ(data->characterRepository.Item("duck").name, "Rex");
	EXPECT_EQ(data->characterRepository.Item("fox").name, "Rex") << "its entry was ignored";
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
