#pragma once

#include "game/icons/AtlasSprite.h"
#include "velmora/base/Enum.h"
#include "velmora/engine/math/Color.h"

#include <optional>

namespace critters {

enum class Rarity : std::uint8_t;
enum class UIButtonIcon : std::uint8_t;

// The types of items in a wallet or a reward: currencies, taming charms, dungeon tickets, and consumables that upgrade
// critters. Xp can only be a reward; no wallet holds it. The numbers are stored in saves and data files.
ENUM_OF(std::uint8_t, ItemType, Undefined, SoftCurrency, HardCurrency, TamingCharm, Xp, DungeonTicket1, DungeonTicket2,
	DungeonTicket3, XpConsumable1 = 10, XpConsumable2, XpConsumable3, XpConsumable4, XpConsumable5,
	RankUpConsumable3 = 22, RankUpConsumable4, RankUpConsumable5);

// The rank of a consumable, from 0; -1 for any other item.
std::int32_t GetRank(ItemType type);
// Common for items without a rarity.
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
// Empty for Undefined. Large amounts of coins have an icon of their own.
std::optional<AtlasSprite> GetIcon(ItemType type, std::int64_t amount);
AtlasSprite GetCoinSpriteByAmount(std::int64_t amount);

// Empty when the type has no such text.
std::string ToDescriptionLocalizationKey(ItemType type);
std::string ToSizeLocalizationKey(ItemType type);
// Only currencies and tickets have one. Throws ArgumentException for the others.
std::string ToPluralNameKey(ItemType type);

std::int32_t ItemTypeCount();
std::int32_t HighestItemTypeId();
// All types in ascending order, including Undefined.
const std::vector<ItemType>& GetAllItemTypes();

} // namespace critters
