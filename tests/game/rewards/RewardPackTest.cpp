#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"
#include "game/data/EconomyRepository.h"
#include "game/rewards/RewardPackBuilder.h"
#include "velmora/base/Exception.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

namespace {

std::string TextOf(const RewardPack& pack) {
	std::string text;
	for (const std::shared_ptr<Reward>& reward : pack.list()) {
		text += reward->rewardId + "*" + std::to_string(reward->rewardAmount) + " ";
	}
	return text;
}

std::shared_ptr<Reward> Piece(std::string set, std::string rank) {
	auto reward = std::make_shared<Reward>(RewardType::Equipment, std::move(set), 1);
	reward->AddMetadata(RewardMetadataKey::Rank, std::move(rank));
	return reward;
}

} // namespace

TEST(RewardPack, TheStableHashIsTheSameEverywhere) {
	EXPECT_EQ(StableTextHash(""), 371857150);
	EXPECT_EQ(StableTextHash("abc"), 1099313834);
	EXPECT_EQ(StableTextHash("SoftCurrency"), -991291731);
	EXPECT_EQ(RewardPack().GetStableHashCode(), 0);
	EXPECT_EQ(RewardPackBuilder().BuildPack()->GetStableHashCode(), 17);
	EXPECT_EQ(RewardPackBuilder().WithSoftCurrency(100).BuildPack()->GetStableHashCode(), -664765081);
	EXPECT_EQ(
		RewardPackBuilder().WithSoftCurrency(100).WithHardCurrency(1).BuildPack()->GetStableHashCode(), 541691811);
	EXPECT_EQ(
		RewardPackBuilder().WithHardCurrency(1).WithSoftCurrency(100).BuildPack()->GetStableHashCode(), -401324097);
}

TEST(RewardPack, ACloneIsEqualAndItsOwn) {
	RewardPack pack({Piece("Accuracy", "2"), nullptr});
	const std::int32_t hash = pack.GetStableHashCode();
	const auto clone = pack.Clone();
	EXPECT_EQ(clone->GetStableHashCode(), hash);
	EXPECT_EQ(clone->list().size(), 1u);
	clone->list()[0]->AddMetadata(RewardMetadataKey::Level, "1");
	EXPECT_NE(clone->GetStableHashCode(), hash);
	EXPECT_EQ(pack.GetStableHashCode(), hash);
}

TEST(RewardPack, JsonForm) {
	const auto pack = RewardPackBuilder().WithXp(5).BuildPack();
	const std::string json = R"({"Rewards":[{"RewardType":1,"RewardId":"Xp","RewardAmount":5}]})";
	EXPECT_EQ(ToJson(*pack), json);
	EXPECT_EQ(FromJson<RewardPack>(json).GetStableHashCode(), pack->GetStableHashCode());
}

TEST(RewardPack, CombineSharesTheRewards) {
	const auto first = RewardPackBuilder().WithXp(5).BuildPack();
	const auto both = RewardPack::Combine({first, RewardPackBuilder().WithXp(7).BuildPack()});
	first->list()[0]->rewardAmount = 6;
	EXPECT_EQ(TextOf(*both), "Xp*6 Xp*7 ");
	EXPECT_EQ(RewardPack::Combine({})->GetStableHashCode(), 17);
}

TEST(RewardPack, PiecesBeyondTheLimitOfTheirSetBecomeCoins) {
	EconomyRepository repository;
	repository.itemSellValueByRank = {3, 20, 70};
	const RewardPack pack({Piece("Accuracy", "1"), Piece("Accuracy", "2"), Piece("PoisonChance", "1"),
		std::make_shared<Reward>(ItemType::Xp, 5)});
	const auto limited = pack.WithoutExceedingEquipment(Economy(repository),
		[](EquipmentSet::SetEffect set) { return set == EquipmentSet::SetEffect::Accuracy ? 29 : 0; });
	EXPECT_EQ(TextOf(*limited), "Accuracy*1 PoisonChance*1 Xp*5 SoftCurrency*70 ");
	EXPECT_EQ(pack.list().size(), 4u);
}

TEST(RewardPack, DungeonTicketsBecomeCoins) {
	EXPECT_EQ(TextOf(*RewardPackBuilder().WithXp(1).BuildPack()->WithoutDungeonTickets()), "Xp*1 SoftCurrency*0 ");
	EXPECT_EQ(TextOf(*RewardPackBuilder()
					  .WithCurrency(ItemType::DungeonTicket1, 2)
					  .WithCurrency(ItemType::DungeonTicket3, 1)
					  .BuildPack()
					  ->WithoutDungeonTickets()),
		"SoftCurrency*750 ");
}

TEST(RewardPack, DynamicPrice) {
	EconomyRepository repository;
	repository.consumableCosts = {{ItemType::XpConsumable1, 40, 0}};
	repository.itemShopStarPrice = {100, 300};
	repository.itemShopRarityPriceMultiplier = {1, 1.5f};
	repository.critterShopRarityPrice = {300, 1500};
	repository.Prepare();
	const Economy economy(repository);
	auto characters = FromJson<CharacterRepository>(R"({"CharacterInformationList": [{"Id": "owl", "Rarity": 2}]})");
	characters.Prepare();

	RewardPack pack({Piece("Accuracy", "1"), std::make_shared<Reward>(ItemType::XpConsumable1, 3),
		std::make_shared<Reward>(RewardType::Character, "owl", 1)});
	EXPECT_EQ(pack.GetDynamicPrice(economy, characters, ItemType::SoftCurrency), 300 + 120 + 1500);
	EXPECT_THROW(pack.GetDynamicPrice(economy, characters, ItemType::HardCurrency), InvalidOperationException);
	pack.rewards->push_back(std::make_shared<Reward>(ItemType::Xp, 1));
	EXPECT_THROW(pack.GetDynamicPrice(economy, characters, ItemType::SoftCurrency), ArgumentException);
}

TEST(Reward, DetailsHaveDefaults) {
	const Reward reward(RewardType::Equipment, "5", 1);
	EXPECT_EQ(reward.GetSetEffect(), EquipmentSet::SetEffect::Accuracy);
	EXPECT_EQ(reward.GetEquipmentType(), EquipmentType::Weapon);
	EXPECT_EQ(reward.GetRank(), 0);
	EXPECT_NE(reward.GetUniqueId(), reward.GetUniqueId());
	EXPECT_THROW(reward.ParseAsItemType(), InvalidOperationException);
	EXPECT_THROW(Reward(RewardType::Item, "softcurrency", 1).ParseAsItemType(), ArgumentException);
	EXPECT_THROW(Piece("5", "x")->GetRank(), FormatException);
}

TEST(Reward, TheLastDetailOfAKeyCounts) {
	const auto piece = Piece("5", "1");
	piece->AddMetadata(RewardMetadataKey::Rank, "3");
	EXPECT_EQ(piece->GetRank(), 3);
}
