#include "game/critters/CharacterRange.h"
#include "game/critters/CharacterStat.h"
#include "game/critters/Traits.h"
#include "game/equipment/EquipmentSet.h"
#include "game/rules/CharacterAge.h"
#include "game/rules/MenuTabType.h"
#include "game/rules/Rarity.h"
#include "game/rules/UIButtonIcon.h"
#include "game/skills/TargetType.h"
#include "game/store/StoreSection.h"
#include "game/wallet/ItemType.h"
#include "kit/GameLog.h"
#include "velmora/platform/localization/Localizer.h"

#include <gtest/gtest.h>

TEST(ItemType, ConsumablesHaveRankAndRarityOfTheirOwn) {
	EXPECT_EQ(GetRank(ItemType::XpConsumable1), 0);
	EXPECT_EQ(GetRank(ItemType::RankUpConsumable3), 2);
	EXPECT_EQ(GetRank(ItemType::SoftCurrency), -1);
	EXPECT_EQ(ToRarity(ItemType::XpConsumable1), Rarity::Common);
	EXPECT_EQ(ToRarity(ItemType::RankUpConsumable5), Rarity::Legendary);
	EXPECT_EQ(ToRarity(ItemType::SoftCurrency), Rarity::Common);
	EXPECT_EQ(ToColor(ItemType::XpConsumable3), ToColor(Rarity::Rare));
	EXPECT_EQ(ToInnerFrameColor(ItemType::RankUpConsumable4), ToDarkColor(Rarity::Epic));
	EXPECT_EQ(ToColor(ItemType::Undefined), Color::Clear);
	EXPECT_EQ(ToTextIcon(ItemType::DungeonTicket3), UIButtonIcon::DungeonTicket3);
	EXPECT_EQ(GetAllItemTypes().size(), 16u);
	EXPECT_EQ(HighestItemTypeId(), 24);
}

TEST(ItemType, IconsAndKeys) {
	EXPECT_EQ(GetIcon(ItemType::SoftCurrency, 49)->sprite, "icon_render_coin");
	EXPECT_EQ(GetIcon(ItemType::SoftCurrency, 50)->sprite, "icon_render_coin_pile");
	EXPECT_EQ(GetIcon(ItemType::RankUpConsumable4, 1)->ToText(),
		"20ccbbffa7666bf498a1959d8ee66182:icon_consumables_rank_epic");
	EXPECT_FALSE(GetIcon(ItemType::Undefined, 0));
	EXPECT_EQ(ToDescriptionLocalizationKey(ItemType::Xp), "");
	EXPECT_EQ(ToPluralNameKey(ItemType::DungeonTicket2), "dungeon_keys_plural_name");
	EXPECT_THROW(ToPluralNameKey(ItemType::Xp), ArgumentException);
}

TEST(Rarity, IsWhereACritterBegins) {
	EXPECT_EQ(StartingRank(Rarity::Mythic), 0);
	EXPECT_EQ(SkillsCount(Rarity::Mythic), 0);
	EXPECT_EQ(AgeByRank(Rarity::Rare, 2), CharacterAge::Baby);
	EXPECT_EQ(AgeByRank(Rarity::Rare, 3), CharacterAge::Adult);
	EXPECT_EQ(AgeByRank(Rarity::Common, 1), CharacterAge::Adult);
	EXPECT_EQ(ToColor(Rarity::Epic).ToText(), "#B456D6");
	EXPECT_EQ(ToLocalizationKey(static_cast<Rarity>(9)), "Undefined");
}

TEST(Vocabulary, TextKeysAndIcons) {
	using enum EquipmentSet::SetEffect;
	EXPECT_EQ(ToLocalizationNameKey(CooldownReduction), "speed_set_effect_name");
	EXPECT_EQ(ToLocalizationDescriptionKey(PoisonChance), "poison_set_effect_description");
	EXPECT_THROW(ToLocalizationNameKey(Undefined), ArgumentException);
	EXPECT_EQ(ToIconAddress(MenuTabType::Dex), ToIconAddress(MenuTabType::Roster));
	EXPECT_EQ(ToIconAddress(MenuTabType::Train).ToText(), "UI Atlas:icon-render-dumbbell");
	EXPECT_THROW(ToIconAddress(MenuTabType::Undefined), ArgumentException);
	EXPECT_EQ(ToLocalizationKey(CharacterRange::Any), "ranged_label");
	EXPECT_EQ(ToLocalizationKey(TargetType::Main), "");
	EXPECT_EQ(GetTargetTypeName(TargetType::LowestHealthEnemy), "Lowest Health Enemy");
	EXPECT_EQ(GetTargetTypeName(TargetType::PositionalAlly), "Allies");
}

TEST(Vocabulary, AnUnknownStoreSectionIsLoggedAndCountsAsUndefined) {
	GameLog log;
	const auto unknown = static_cast<StoreSection>(9);
	EXPECT_EQ(static_cast<int>(ToConsumeSource(unknown)), 0);
	EXPECT_EQ(ToLocalizationKey(unknown), "undefined_section");
	EXPECT_EQ(log.lines, std::vector<std::string>{"exception: 9 does not translate to consume source!"});
	EXPECT_EQ(ToLocalizationKey(StoreSection::Dungeon), "dungeon_keys_plural_name");
}

TEST(Traits, OfAMask) {
	EXPECT_EQ(SingleTraits(Traits::Water | Traits::Fire), (std::vector{Traits::Fire, Traits::Water}));
	EXPECT_EQ(SingleTraits(Traits::All).size(), 10u);
	EXPECT_EQ(SingleTraits(Traits::Neutral), std::vector{Traits::Neutral});
	EXPECT_EQ(Localized(Traits::Water | Traits::Fire),
		Localizer::Localize("fire_trait_name").text() + "\n" + Localizer::Localize("water_trait_name").text());
	EXPECT_EQ(GetSpriteAddress(Traits::Dark)->sprite, "trait-dark");
	EXPECT_FALSE(GetSpriteAddress(Traits::All));
	EXPECT_EQ(GetColor(Traits::All), Color::White);
}

TEST(CharacterStat, ClassesAndNames) {
	EXPECT_TRUE(IsBuff(CharacterStat::Strength, 1));
	EXPECT_FALSE(IsBuff(CharacterStat::Strength, -1));
	EXPECT_FALSE(IsBuff(CharacterStat::Burn, 3));
	EXPECT_TRUE(IsBuff(CharacterStat::Burn, -3));
	EXPECT_TRUE(IsHiddenFromTraitList(CharacterStat::Stun));
	EXPECT_FALSE(IsHiddenFromTraitList(CharacterStat::Attack));
	EXPECT_TRUE(IsPercentage(CharacterStat::SpikeEnhancement));
	EXPECT_FALSE(IsPercentage(CharacterStat::Dash));

	EXPECT_EQ(ToLocalizationNameKey(CharacterStat::HP), "stat_hp_name");
	EXPECT_EQ(ToLocalizationNameKey(CharacterStat::ShieldBreak), "stat_shield_break_name");
	EXPECT_EQ(ToLocalizationNameKey(CharacterStat::SameTraitKnowledge), "stat_trait_knowledge_name");
	EXPECT_EQ(ToLocalizationShortNameKey(CharacterStat::LifeSteal), "stat_lifesteal_shortname");
	EXPECT_THROW(ToLocalizationShortNameKey(CharacterStat::Vampirism), ArgumentException);
	EXPECT_THROW(ToLocalizationNameKey(CharacterStat::StunAttack), ArgumentException);

	OrderedMap<CharacterStat, float> stats;
	Prepare(stats);
	EXPECT_EQ(stats.size(), 72u);
}
