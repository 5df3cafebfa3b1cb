#include "game/rewards/RewardsFactory.h"
#include "game/campaign/AreaRepository.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyManager.h"
#include "game/campaign/DifficultyRepository.h"
#include "game/config/RemoteConfig.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/ICharacterFactory.h"
#include "game/data/Economy.h"
#include "game/data/EconomyRepository.h"
#include "game/equipment/EquipmentDictionary.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/EquipmentResourcesManager.h"
#include "velmora/base/Exception.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

namespace {

class TestCharacterFactory : public ICharacterFactory {
	std::shared_ptr<CharacterInstance> InstantiateCharacter(
		const std::string& id, RewardSource, const ICharacterInstance*, const ICharacterInstance*) override {
		std::vector<std::string> none;
		return InstantiateCharacterWithSkillsSet(id, {}, none, "new", Gender::Female);
	}
	std::shared_ptr<CharacterInstance> InstantiateCharacterWithSkillsSet(const std::string& id, RewardSource,
		std::vector<std::string>& skillIds, const std::string& uniqueId, Gender gender) override {
		auto critter = std::make_shared<CharacterInstance>();
		critter->SetInformationId(id);
		critter->SetUniqueId(uniqueId);
		critter->SetGender(gender);
		for (const std::string& skill : skillIds) {
			critter->skills().push_back(
				std::make_shared<CharacterSkillInstance>(skill, 0, SkillInstanceState::Available, 0, SkillPool::Base));
		}
		return critter;
	}
};

} // namespace

class RewardsFactoryTest : public testing::Test {
protected:
	EconomyRepository economyRepository = FromJson<EconomyRepository>(R"({"ItemShopRarityChance": [100],
		"ItemShopRankChance": [100], "CoinsPerAreaAndLevel": [{"Coins": 70}], "CoinsPerBoss": [{"Coins": 90}],
		"FarmChestEquipmentDropChance": 100})");
	AreaRepository areaRepository = FromJson<AreaRepository>(R"({"AreaList": [{"levels": [{
		"waves": [{"xpEarned": 45, "coinsEarned": 7}], "bossWave": {"xpEarned": 100},
		"Difficulty0Rewards": {"Rewards": [{"Probability": 1000, "RewardType": "Item", "ItemType": "TamingCharm"},
			{"Probability": 0, "RewardType": "Item", "ItemType": "Xp"}]}}]}]})");
	DifficultyRepository difficultyRepository = FromJson<DifficultyRepository>(
		R"({"DifficultyList": [{"XpMultiplier": "1.5", "CoinsMultiplier": "1.5"}]})");
	CharacterRepository characters = FromJson<CharacterRepository>(
		R"({"CharacterInformationList": [{"Id": "owl", "Rarity": 2}, {"Id": "cat", "Rarity": 3}]})");

	void SetUp() override {
		economyRepository.Prepare();
		characters.Prepare();
	}

	static std::string TextOf(const RewardPack& pack) {
		std::string text;
		for (const std::shared_ptr<Reward>& reward : pack.list()) {
			text += reward->rewardId + "*" + std::to_string(reward->rewardAmount) + " ";
		}
		return text;
	}

	std::shared_ptr<Reward> Draft(const char* specs) {
		return factory.DraftReward(FromJson<SimpleRewardDraftSpec>(specs), 0, RewardSource::Store);
	}

	Economy economy{economyRepository};
	AreasManager areas{areaRepository};
	DifficultyManager difficulties{difficultyRepository};
	EquipmentDictionary dictionary;
	EquipmentResourcesManager icons{dictionary};
	EquipmentInfoManager equipmentInfo{icons, dictionary};
	EquipmentFactory equipmentFactory{areas, equipmentInfo, difficulties};
	TestCharacterFactory characterFactory;
	RemoteConfig config{std::make_shared<DataRepositoryAsset>()};
	RewardsFactory factory{economy, areas, difficulties, equipmentFactory, config, characters, characterFactory};
};

TEST_F(RewardsFactoryTest, BattlesAndChests) {
	EXPECT_EQ(TextOf(*factory.CreateDefaultWaveRewards({}, 0)), "SoftCurrency*10 Xp*67 ");
	EXPECT_EQ(TextOf(*factory.CreateBossChestRewards({})), "SoftCurrency*90 Xp*150 HardCurrency*1 TamingCharm*1 ");
	EXPECT_EQ(factory.CreateDefaultWaveRewards({}, 1), nullptr);

	const RandomState seed{1, 2, 3, 4};
	EXPECT_EQ(factory.CreateFarmChestRewards({}, 0, seed)->list().size(), 3u);
	economyRepository.farmChestEquipmentDropChance = 0;
	const RandomState before = Random::state();
	EXPECT_EQ(TextOf(*factory.CreateFarmChestRewards({}, 0, seed)), "SoftCurrency*70 Xp*67 ");
	EXPECT_EQ(Random::state(), before);
}

TEST_F(RewardsFactoryTest, DrawsItemsAndCritters) {
	EXPECT_EQ(Draft(R"({"Rewards": []})"), nullptr);
	EXPECT_EQ(Draft(R"({"Rewards": [{"Probability": 1000, "RewardType": "Item", "Amount": 4}],
		"ItemTypeDraftSpecs": {"CurrencyTypeWeights": [{"ItemType": "Xp"}, {"ItemType": "HardCurrency", "Weight": 1}]}})")
				  ->rewardId,
		"HardCurrency");
	EXPECT_THROW(Draft(R"({"Rewards": [{"Probability": 1000, "RewardType": "Item"}]})"), InvalidOperationException);

	const auto critter = Draft(R"({"Rewards": [{"Probability": 1000, "RewardType": "Character", "Amount": 3}],
		"CharacterDraftSpecs": {"RarityWeights": [{"Rarity": "Rare", "Weight": 5}]}})");
	EXPECT_EQ(critter->rewardId, "cat");
	EXPECT_EQ(critter->rewardAmount, 1);
	EXPECT_TRUE(critter->FindMetadata(RewardMetadataKey::UniqueId));
	EXPECT_THROW(Draft(R"({"Rewards": [{"Probability": 1000, "RewardType": "Character"}],
		"CharacterDraftSpecs": {"RarityWeights": [{"Rarity": "Epic", "Weight": 5}]}})"),
		InvalidOperationException);
}

TEST_F(RewardsFactoryTest, EquipmentDetailsAreDrawnOnceForEachOfTheAmount) {
	const auto piece = Draft(R"({"Rewards": [{"Probability": 1000, "RewardType": "Equipment", "Amount": 3}],
		"EquipmentDraftSpecs": {"RankWeights": [{"Rank": 2, "Weight": 1}]}})");
	EXPECT_EQ(std::ranges::count(piece->metadata, RewardMetadataKey::Rank, &RewardMetadata::key), 3);
}

TEST_F(RewardsFactoryTest, EquipmentGetsEverythingItLacks) {
	const auto piece = Draft(R"({"Rewards": [{"Probability": 1000, "RewardType": "Equipment"}]})");
	const std::int32_t set = std::stoi(piece->rewardId);
	EXPECT_TRUE(set >= 1 && set <= 14);
	OrderedSet<std::string> effects{*piece->FindMetadata(RewardMetadataKey::MainEffect)};
	for (std::size_t slot = 0; slot < RewardSecondaryEffects; ++slot) {
		EXPECT_TRUE(effects.Add(*piece->FindMetadata(SecondaryEffectKey(slot))));
	}
	const auto saved = piece->ToEquipmentInstance(RewardSource::Store);
	EXPECT_EQ(saved->uniqueId(), piece->GetUniqueId());
	EXPECT_EQ(saved->equipmentType(), piece->GetEquipmentType());
	EXPECT_EQ(
		NameOf(saved->secondaryEffects()[3]->effect()), *piece->FindMetadata(RewardMetadataKey::SecondaryEffect3));
	EXPECT_EQ(factory.CreateEquipmentReward(*saved)->list()[0]->GetUniqueId(), piece->GetUniqueId());
}

TEST_F(RewardsFactoryTest, AwayRewardsPayOutWhatIsSold) {
	economyRepository.itemSellValueByRank = {3, 20};
	const auto piece = std::make_shared<CharacterEquipmentInstance>(
		EquipmentSet::SetEffect::Accuracy, 1, Rarity::Rare, EquipmentType::Boot, RewardSource::Afk);
	const auto pack = factory.CreateAfkRewards(
		100, 50, {"sold", "kept"}, [&piece](const std::string&) { return piece; }, {"sold"});
	EXPECT_EQ(TextOf(*pack), "Accuracy*1 SoftCurrency*120 Xp*50 ");
}

TEST_F(RewardsFactoryTest, ACritterRewardBringsTheSameCritterToBothLayers) {
	std::vector<std::string> skills{"peck", "hoot"};
	const auto critter = static_cast<ICharacterFactory&>(characterFactory)
							 .InstantiateCharacterWithSkillsSet("owl", {}, skills, "id", Gender::Male);
	critter->skills().insert(critter->skills().begin() + 1, nullptr);
	const std::shared_ptr<Reward> reward = factory.CreateCharacterReward(*critter)->list()[0];
	EXPECT_EQ(*reward->FindMetadata(RewardMetadataKey::Skill2Id), "hoot");

	const auto copy = reward->ToCharacterInstance(characterFactory, RewardSource::CharacterBreeding);
	EXPECT_EQ(copy->uniqueId(), "id");
	EXPECT_EQ(copy->gender(), Gender::Male);
	EXPECT_EQ(copy->skills()[0]->skillId(), "peck");
	EXPECT_EQ(copy->skills()[1]->skillId(), "");
	EXPECT_EQ(copy->skills()[2]->skillId(), "hoot");
}
