#pragma once

#include "base/Enum.h"
#include "engine/math/Color.h"
#include "game/icons/AtlasSprite.h"

#include <optional>

enum class Rarity : std::uint8_t;
enum class UIButtonIcon : std::uint8_t;

// What a wallet entry or an item reward holds: coins, gems, the charms that captures take, dungeon keys, and what makes
// critters grow. Xp is only given as a reward; no wallet holds it. The numbers stand in saves and data.
ENUM_OF(std::uint8_t, ItemType, Undefined, SoftCurrency, HardCurrency, TamingCharm, Xp, DungeonTicket1, DungeonTicket2,
	DungeonTicket3, XpConsumable1 = 10, XpConsumable2, XpConsumable3, XpConsumable4, XpConsumable5,
	RankUpConsumable3 = 22, RankUpConsumable4, RankUpConsumable5);

// From 0; -1 for what is no consumable.
std::int32_t GetRank(ItemType type);
// Common for everything without a rarity of its own.
Rarity ToRarity(ItemType type);

bool IsXpConsumable(ItemType type);
bool IsRankUpConsumable(ItemType type);
bool IsCharacterUpgradeConsumable(ItemType type);
bool IsDungeonTicket(ItemType type);
bool IsWalletItem(ItemType type);
std::int64_t MaxValue(ItemType type);

Color ToTextColor(ItemType type);
Color ToColor(ItemType type);
Color ToFrameColor(ItemType type);
Color ToInnerFrameColor(ItemType type);

UIButtonIcon ToTextIcon(ItemType type);
// None for Undefined. Many coins are a pile.
std::optional<AtlasSprite> GetIcon(ItemType type, std::int64_t amount);
AtlasSprite GetCoinSpriteByAmount(std::int64_t amount);

// Empty when there is none.
std::string ToDescriptionLocalizationKey(ItemType type);
std::string ToSizeLocalizationKey(ItemType type);
// Only currencies and tickets have one; throws ArgumentException for the rest.
std::string ToPluralNameKey(ItemType type);

std::int32_t ItemTypeCount();
std::int32_t HighestItemTypeId();
// Every type in ascending order, Undefined included.
const std::vector<ItemType>& GetAllItemTypes();
