#include "game/campaign/AreaIndex.h"
#include "game/critters/CharacterInstance.h"
#include "game/equipment/CharacterItemBalanceRepository.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentDictionary.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/equipment/EquipmentHelper.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/equipment/EquipmentResourcesManager.h"
#include "velmora/base/Exception.h"
#include "velmora/base/records/Record.h"

#include <gtest/gtest.h>

namespace {

using enum EquipmentSet::SetEffect;

std::shared_ptr<CharacterEquipmentInstance> Piece(Rarity rarity, std::uint8_t level = 0) {
	auto piece = std::make_shared<CharacterEquipmentInstance>(
		AttackPercentage, 2, rarity, EquipmentType::Weapon, RewardSource::Dungeon);
	piece->SetLevel(level);
	return piece;
}

// The effect levels of the slots; - for a locked one.
std::string EffectLevels(CharacterEquipmentInstance& piece) {
	std::string levels;
	for (const CharacterItemEffectInstance& effect : piece.effects()) {
		levels += effect.unlocked() ? std::to_string(effect.effectLevel()) : "-";
	}
	return levels;
}

} // namespace

TEST(Equipment, ANewPieceHasFourDifferentEffects) {
	const auto piece = Piece(Rarity::Legendary);
	EXPECT_EQ(piece->itemId(), "AttackPercentage_Weapon_Legendary_2");
	EXPECT_TRUE(piece->isNew());
	OrderedSet<CharacterItemEffect> effects{piece->mainEffect()};
	EXPECT_TRUE(effects.Contains(CharacterItemEffect::FlatAttack));
	for (const CharacterItemEffectInstance& effect : piece->effects()) {
		EXPECT_TRUE(effects.Add(effect.effect()));
	}
	EXPECT_EQ(EffectLevels(*piece), "0000");
	EXPECT_EQ(EffectLevels(*Piece(Rarity::Uncommon)), "0---");
	EXPECT_EQ(EffectLevels(*Piece(Rarity::Mythic)), "----");
	EXPECT_THROW(EquipmentFactory::GetRandomMainEffect(EquipmentType::Undefined), ArgumentException);
}

TEST(Equipment, EveryFourthUpgradeUnlocksOrImproves) {
	const struct {
		Rarity rarity;
		std::uint8_t level;
		const char* effects;
	} cases[] = {{Rarity::Common, 2, "0---"}, {Rarity::Uncommon, 2, "1---"}, {Rarity::Uncommon, 3, "0---"},
		{Rarity::Uncommon, 6, "00--"}, {Rarity::Epic, 14, "0000"}, {Rarity::Mythic, 14, "----"},
		{Rarity::Uncommon, 18, "0---"}};
	for (const auto& [rarity, level, effects] : cases) {
		const auto piece = Piece(rarity, level);
		Upgrade(*piece);
		EXPECT_EQ(piece->level(), level + 1);
		EXPECT_EQ(EffectLevels(*piece), effects) << NameOf(rarity) << " " << int(level);
	}
}

TEST(Equipment, LockedEffectsAreWorthNothing) {
	auto repository = FromJson<CharacterItemBalanceRepository>(R"({"CharacterItemBalanceList": [
		{"Effect": "FlatAttack", "rank": 2, "mainStats": [10, 12], "subStats": [3, 5]}]})");
	const EquipmentBalanceManager balance(repository);
	const auto piece = Piece(Rarity::Common, 1);
	piece->effects()[0] = CharacterItemEffectInstance(CharacterItemEffect::FlatAttack, 1, false);
	EXPECT_EQ(balance.GetItemEffectValue(CharacterItemEffect::FlatAttack, *piece), 12);
	piece->effects()[0].SetUnlocked(true);
	EXPECT_EQ(balance.GetItemEffectValue(CharacterItemEffect::FlatAttack, *piece), 17);
	piece->SetLevel(2);
	EXPECT_THROW(balance.GetMainStatValue(*piece), ArgumentException);
}

class EquipmentInfoTest : public testing::Test {
protected:
	EquipmentDictionary dictionary = FromJson<EquipmentDictionary>(R"({
		"sets": [{"setEffect": "AttackPercentage", "neededAmount": 2, "setValueChange": 10}],
		"equipmentIcons": [{"setEffect": "AttackPercentage", "bootsIconAddress": {"Atlas": "a", "Sprite": "boots"}}]})");
	EquipmentResourcesManager icons{dictionary};
	EquipmentInfoManager info{icons, dictionary};
};

TEST_F(EquipmentInfoTest, SetsCountWholeTimes) {
	const auto piece = Piece(Rarity::Common);
	EXPECT_EQ(info.GetSetEffectValueFromEquipments({piece}, AttackPercentage), 0);
	EXPECT_EQ(info.GetSetEffectValueFromEquipments({piece, nullptr, piece, piece}, AttackPercentage), 10);
	EXPECT_EQ(info.GetSetEffectIntensity({piece, piece}, PoisonChance), 0);
}

TEST_F(EquipmentInfoTest, SlotsChancesAndIcons) {
	EXPECT_EQ(info.GetEquipmentTypeByLevel({0, 4, 0}), EquipmentType::Weapon);
	EXPECT_EQ(info.GetEquipmentTypeByLevel({0, 4, 5}), EquipmentType::Boot);
	EXPECT_NE(info.GetEquipmentTypeByLevel({0, 4, 6}), EquipmentType::Undefined);
	const std::pair<int, int> chances[] = {{3, 100}, {4, 75}, {8, 50}, {12, 25}};
	for (const auto& [level, chance] : chances) {
		EXPECT_EQ(info.GetUpgradeSuccessChance(*Piece(Rarity::Common, static_cast<std::uint8_t>(level))), chance);
	}
	EXPECT_EQ(info.GetEquipmentIconAddress(EquipmentType::Boot, AttackPercentage)->sprite, "boots");
	EXPECT_EQ(info.GetEquipmentIconAddress(EquipmentType::Undefined, AttackPercentage)->sprite, "unknownAttack");
	EXPECT_THROW(info.GetEquipmentIconAddress(EquipmentType::Undefined, PoisonChance), ArgumentException);
}
