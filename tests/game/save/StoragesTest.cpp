#include "game/badges/BadgeDexEntry.h"
#include "game/badges/BadgeRepository.h"
#include "game/critters/CharacterInstance.h"
#include "game/dex/CritterDexEntry.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/CharacterAge.h"
#include "game/save/SaveData.h"
#include "game/save/SaveSnapshot.h"
#include "game/save/storages/BadgeDexStorage.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/FtueStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerProfileStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/StorageConfig.h"
#include "game/save/storages/StoreStorage.h"
#include "game/store/StorePurchaseData.h"
#include "velmora/base/Exception.h"

#include <gmock/gmock.h>

using namespace testing;

// Saves of every build must open in every other, so what stands here never changes. A new field comes at the end.
TEST(Storages, StandInJsonAsEverBefore) {
	const OrderedMap<std::string, std::string> fresh{
		{"FtueStorage", R"({"FtueComplete":false,"FailPower":0,"FtueSteps":{}})"},
		{"StoreStorage",
			R"({"StoreHash":0,"StoreRewards":{},"Purchases":{},"PurchaseSkuCount":{},)"
			R"("UnlockedCharacterSlots":[1,1,1,1,0,0],"UnlockedEquipmentSlots":[1,1,1,1,0,0],"AdsCooldowns":{}})"},
		{"PlayerStorage",
			R"({"ChosenStartingCharacter":-1,)"
			R"("HighestAchievedStage":{"Difficulty":0,"Area":0,"Level":0,)"
			R"("BossStage":false,"CaptureStage":false,"FinalFarmWave":false},)"
			R"("CurrentStage":{"Difficulty":0,"Area":0,"Level":0,)"
			R"("BossStage":false,"CaptureStage":false,"FinalFarmWave":false},)"
			R"("ProgressInLatestArea":0,"TotalWins":0,"ConsecutiveWins":0,"ConsecutiveLosses":0,"TrialNumber":0,)"
			R"("CreatedAt":"0001-01-01T00:00:00","ServerId":null})"},
		{"InventoryStorage",
			R"({"Items":{},"LastClaimedTimes":{},"FarmItems":{},"Equipments":{},"FarmEquipments":{},)"
			R"("TotalAfkSeconds":0.0,"AccumulatedAfkSeconds":0.0})"},
		{"CritterDexStorage", R"({"Entries":{}})"},
		{"BadgeDexStorage", R"({"Entries":{}})"},
		{"RosterStorage",
			R"({"LockedPartySlots":2,"Characters":{},"UnknownCharacters":{},)"
			R"("PartyMembers":[null,null,null,null,null],"StartingCharacterId":null,"LevelCap":255,"RosterExpansions":0})"},
		{"TutorialStorage",
			R"({"Tutorials":{},"FreeSkillPurchased":false,"FreeBreeded":false,"FirstCritterCaptured":false,)"
			R"("ScriptedCrittersShown":0,"FreeDungeonPlayed":false,"EvolutionConsumablesClaimed":false,)"
			R"("FarmTutorialPowerScore":0,"FtueCompleted":false,"SaveOnCloud":true})"},
		{"QuestsStorage",
			R"({"DailyQuestsFinalRewardClaimed":false,"DailyQuestsProgress":{},)"
			R"("NextDailyQuestsRefreshTime":"0001-01-01T00:00:00","SaveOnCloud":true})"},
		{"SettingsStorage",
			R"({"NotificationsPreference":0,"SoundEnabled":true,"MusicEnabled":true,"SaveOnCloud":false})"},
		{"PlayerProfileStorage", R"({"Metadata":{},"Published":false})"},
		{"PlayerProfilesStorage", R"({"Profiles":{}})"},
		{"DungeonStorage", R"({"DungeonProgressMap":{},"TotalDungeonsPlayed":0})"},
		{"FeaturesUnlockStorage", R"({"unlockedFeatures":[],"collectedRewards":[]})"},
	};
	std::vector<std::string_view> names;
	for (const StorageType* type : StorageConfig::Types()) {
		names.push_back(type->name);
		const std::string json = WriteValue(type->descriptor, type->record(*type->create()), JsonStyle::Compact);
		const std::string* before = fresh.Find(type->name);
		if (!before) {
			ADD_FAILURE() << type->name << " is new: add it to the list above";
			continue;
		}
		const auto difference = std::ranges::mismatch(json, *before);
		EXPECT_EQ(std::string(difference.in1, json.end()), std::string(difference.in2, before->end()))
			<< type->name << ": a new field is added at the end of its text above, and needs no migration";
	}
	EXPECT_TRUE(std::ranges::equal(names, fresh, {}, {}, &OrderedMap<std::string, std::string>::Entry::key));
}

TEST(Storages, KeepWhatTheyHoldInJson) {
	const OrderedMap<std::string, std::string> filled{
		{"FtueStorage", R"({"FtueComplete":true,"FailPower":7,"FtueSteps":{"Farm_1":99,"Intro":2}})"},
		{"StoreStorage",
			R"({"StoreHash":-5,"StoreRewards":{"egg":{"Rewards":[{"RewardType":3,"RewardId":"rat","RewardAmount":1,)"
			R"("Metadata":[{"Key":12,"Value":"Male","Index":-1}]}]}},"Purchases":{"egg":{"PurchaseCount":2,)"
			R"("CreationDate":"2025-01-31T12:00:00Z","LastPurchase":"2025-01-31T12:00:00.1234567Z"}},)"
			R"("PurchaseSkuCount":{"egg":2},"UnlockedCharacterSlots":[1,1,1,1,1,0,0,0],"UnlockedEquipmentSlots":[1],)"
			R"("AdsCooldowns":{"FreeCharm":{"Watched":1,"FirstWatchedAt":"0001-01-01T00:00:00"}}})"},
		{"InventoryStorage",
			R"({"Items":{"SoftCurrency":12,"TamingCharm":-3},"LastClaimedTimes":{"TamingCharm":638000000000000000},)"
			R"("FarmItems":{},"Equipments":{"i1":{"UniqueId":"i1","ItemId":"a","Set":1,"Rank":2,)"
			R"("SecondaryEffects":[{"Effect":1,"EffectLevel":3,"Unlocked":true},{}]},"i2":null},"FarmEquipments":{},)"
			R"("TotalAfkSeconds":1.5,"AccumulatedAfkSeconds":0.0})"},
		{"RosterStorage",
			R"({"LockedPartySlots":1,"Characters":{"c1":{"UniqueId":"c1","InformationId":"rat","Level":7,"Gender":1,)"
			R"("IsNew":true,"Skills":[{"UniqueId":"s1","SkillId":"bite","State":4}],"Items":{"Weapon":null}}},)"
			R"("UnknownCharacters":{},"PartyMembers":["c1",null,null,null,null],"StartingCharacterId":"c1",)"
			R"("LevelCap":30,"RosterExpansions":1})"},
		{"DungeonStorage",
			R"({"DungeonProgressMap":{"cave":{"Unlocked":true,"CurrentDifficulty":1,"CurrentLevel":2,"SelectedLevel":0,)"
			R"("SelectedParty":["c1",null,null,null,null],"CompletionTimesByDifficulty":{"0":["00:01:02.5000000"]},)"
			R"("LevelAttemptsByDifficulty":{"0":{"1":3}}}},"TotalDungeonsPlayed":9})"},
	};
	using Texts = OrderedMap<std::string, std::string>;
	const SaveData read = SaveData::FromJson(ToJson(OrderedMap<std::string, Texts>{{"Storages", filled}}));
	const SaveData written = SaveSnapshot(read).ToSave();
	for (const auto& [type, storage] : written.storages()) {
		const std::string* text = filled.Find(type->name);
		if (text) EXPECT_EQ(WriteValue(type->descriptor, type->record(*storage), JsonStyle::Compact), *text);
	}
}

TEST(Storages, ReadSomeNumbersLeniently) {
	const std::pair<const char*, std::int64_t> amounts[] = {
		{"\"125\"", 125}, {"12.9", 12}, {"-12.9", -12}, {"true", 0}, {"\"x\"", 0}, {"null", 0}, {"[1]", 0}};
	for (const auto& [text, amount] : amounts) {
		const auto wallet = FromJson<InventoryStorage>(
			std::string(R"({"Items":{"SoftCurrency":)") + text + R"(},"Unknown":1})");
		EXPECT_EQ(wallet.GetCurrencyAmount(ItemType::SoftCurrency), amount) << text;
	}
	EXPECT_EQ(FromJson<PlayerStorage>(R"({"CurrentStage":{"Area":"3"},"TotalWins":2.5})").currentStage.area, 3);
	EXPECT_EQ(FromJson<RosterStorage>(R"({"LevelCap":"30","RosterExpansions":1.5})").levelCap, 30);
	EXPECT_THROW(FromJson<RosterStorage>(R"({"LevelCap":300})"), JsonException);
	EXPECT_THROW(FromJson<PlayerStorage>(R"({"TotalWins":-1})"), JsonException);
}

TEST(Storages, CopyOnlyTheirOwnKindAndShareNothing) {
	PlayerStorage player;
	IStorage& target = player;
	try {
		target.CopyFrom(RosterStorage());
		ADD_FAILURE() << "another kind was copied";
	} catch (const InvalidOperationException& failure) {
		EXPECT_EQ(failure.message(), "Source is not PlayerStorage");
	}

	StoreStorage store;
	store.purchases.Set("egg", std::make_shared<StorePurchaseData>());
	store.unlockedCharacterSlots.resize(8);
	StoreStorage other;
	other.purchases.Set("gone", nullptr);
	other.CopyFrom(store);
	other.purchases.At("egg")->purchaseCount = 3;
	EXPECT_EQ(other.purchases.size(), 1u);
	EXPECT_EQ(other.unlockedCharacterSlots.size(), 8u);
	EXPECT_EQ(store.purchases.At("egg")->purchaseCount, 0u);
}

TEST(PlayerStorage, CopiesLoseStageFlagsAndGainADate) {
	const DateTime now(2025, 3, 1, 12, 0, 0, DateTimeKind::Utc);
	AppDateTime::SetSource([now] { return now; });
	PlayerStorage player;
	player.highestAchievedStage = {1, 2, 3};
	player.highestAchievedStage.bossStage = true;
	const std::shared_ptr<PlayerStorage> copy = player.Clone();
	AppDateTime::SetSource({});
	EXPECT_EQ(copy->createdAt, now);
	EXPECT_EQ(copy->highestAchievedStage, SecureAreaIndex(1, 2, 3));
	EXPECT_FALSE(copy->highestAchievedStage.bossStage);
	EXPECT_EQ(copy->Clone()->createdAt, now);
}

TEST(InventoryStorage, IsAWalletThatNeitherOverflowsNorOwes) {
	InventoryStorage wallet;
	wallet.AddCurrency(ItemType::SoftCurrency, INT64_MAX);
	wallet.AddCurrency(ItemType::SoftCurrency, 5);
	EXPECT_EQ(wallet.GetCurrencyAmount(ItemType::SoftCurrency), INT64_MAX);
	wallet.AddCurrency(ItemType::TamingCharm, 7);
	try {
		wallet.ConsumeCurrency(ItemType::TamingCharm, 10);
		ADD_FAILURE() << "more was spent than held";
	} catch (const InvalidOperationException& failure) {
		EXPECT_EQ(failure.message(), "Not enough currency of type TamingCharm");
	}
	EXPECT_EQ(wallet.GetCurrencyAmount(ItemType::TamingCharm), 7);
	wallet.ConsumeCurrency(ItemType::HardCurrency, 0);
	EXPECT_FALSE(wallet.items.Contains(ItemType::HardCurrency));

	EXPECT_EQ(wallet.GetLastClaimedTime(ItemType::TamingCharm), DateTime::MinValue);
	wallet.SetLastClaimedTime(ItemType::TamingCharm, DateTime(2025, 1, 2));
	EXPECT_EQ(wallet.GetLastClaimedTime(ItemType::TamingCharm), DateTime(2025, 1, 2));
	wallet.lastClaimedTimes.Set(ItemType::TamingCharm, -1);
	EXPECT_EQ(wallet.GetLastClaimedTime(ItemType::TamingCharm), DateTime::MinValue);
}

TEST(RosterStorage, KeepsEachCritterOnce) {
	RosterStorage roster;
	const auto critter = std::make_shared<CharacterInstance>();
	critter->SetUniqueId("c1");
	EXPECT_TRUE(roster.TryAddCharacter(critter));
	EXPECT_FALSE(roster.TryAddCharacter(std::make_shared<CharacterInstance>(*critter)));
	EXPECT_EQ(roster.GetCharacter("c1"), critter);
	roster.partyMembers[4] = "c1";
	EXPECT_TRUE(roster.IsCharacterInParty("c1"));
	EXPECT_FALSE(roster.IsCharacterInParty(""));
	EXPECT_EQ(roster.RemoveCharacter("c1"), critter);
	EXPECT_EQ(roster.RemoveCharacter("c1"), nullptr);
	EXPECT_TRUE(roster.IsCharacterInParty("c1"));
}

// A party of another length would make every copy of the save fail, also the one at the start of the game.
TEST(RosterStorage, FitsThePartyToFive) {
	const auto few = FromJson<RosterStorage>(R"({"PartyMembers":["a",null]})");
	const auto many = FromJson<RosterStorage>(R"({"PartyMembers":["a","b","c","d","e","f"]})");
	EXPECT_THAT(few.Clone()->partyMembers, ElementsAre("a", std::nullopt, std::nullopt, std::nullopt, std::nullopt));
	EXPECT_THAT(many.Clone()->partyMembers, ElementsAre("a", "b", "c", "d", "e"));
	EXPECT_THROW(FromJson<RosterStorage>(R"({"PartyMembers":"a"})"), JsonException);
}

TEST(CritterDexStorage, KnowsWhatWasCapturedAndNotCollected) {
	CritterDexStorage dex;
	EXPECT_FALSE(dex.Captured("rat", CharacterAge::Adult));
	EXPECT_EQ(dex.entries.At("rat")->critterId, "rat");
	EXPECT_FALSE(dex.HasAnyRewardToCollect());
	const std::shared_ptr<CritterDexEntry> rat = dex.GetEntry("rat");
	rat->babyCaptured = rat->babyRewardCollected = rat->adultCaptured = true;
	EXPECT_TRUE(dex.Captured("rat", CharacterAge::Baby));
	EXPECT_FALSE(dex.Captured("rat", CharacterAge::Undefined));
	EXPECT_TRUE(dex.HasAnyRewardToCollect());
	rat->adultRewardCollected = true;
	EXPECT_FALSE(dex.HasAnyRewardToCollect());
}

TEST(BadgeDexStorage, OffersTiersOfKnownBadgesOnly) {
	BadgeRepository badges;
	const auto badge = std::make_shared<BadgeInformation>();
	badge->tiers.push_back({BadgeTier::Bronze, 10, nullptr});
	badges.badges.Set("winner", badge);
	BadgeDexStorage dex;
	dex.GetEntry("lost")->currentScore = 100;
	EXPECT_FALSE(dex.HasAnyRewardToCollect(&badges));
	dex.GetEntry("winner")->currentScore = 100;
	EXPECT_TRUE(dex.HasAnyRewardToCollect(&badges));
	EXPECT_FALSE(dex.HasAnyRewardToCollect(nullptr));
}

TEST(PlayerProfileStorage, CountsANewProfileAsNotPublished) {
	PlayerProfileStorage source;
	source.SetName("Bold");
	source.SetMetadata({{"avatar_id", "rat"}});
	PlayerProfileStorage profile;
	profile.published = true;
	profile.Set(source);
	source.SetMetadata({});
	EXPECT_EQ(ToJson(profile), R"({"Name":"Bold","Metadata":{"avatar_id":"rat"},"Published":false})");
}
