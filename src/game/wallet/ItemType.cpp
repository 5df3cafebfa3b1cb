/*
 * Answers questions about item types from one table and from range checks on the enum's numbers.
 * Find fetches the row of a type; where there is none, the lookups fall back to a neutral value,
 * except ToPluralNameKey, which throws. Colours take another path: consumables that upgrade
 * critters get theirs from their rarity, and the other types from switches. A new item type
 * therefore needs a row, and possibly a place in a range and cases in the colour functions.
 */
#include "game/wallet/ItemType.h"

#include "game/rules/Colors.h"
#include "game/rules/Rarity.h"
#include "game/rules/UIButtonIcon.h"
#include "velmora/base/Exception.h"

#include <algorithm>

namespace critters {

namespace {

constexpr Color CoinColor{1, 0.8509804f, 0.4666667f};
constexpr Color GemColor{0.9372549f, 0.654902f, 1};
constexpr Color XpColor{0.8f, 0.8f, 0.8f};

// The properties of an item type. Consumables get their colours from their rarity.
struct ItemFacts {
	ItemType type;
	const char* sprite;
	const char* description;
	// Null if the type has no plural name, which makes ToPluralNameKey throw.
	const char* plural = nullptr;
	UIButtonIcon textIcon = UIButtonIcon::None;
	// Ranks count from 0, so -1 stands for no rank.
	std::int32_t rank = -1;
	Rarity rarity = Rarity::Undefined;
	const char* size = "";
};

constexpr const char* TicketDescription = "dungeon_ticket_description";
constexpr const char* TicketPlural = "dungeon_keys_plural_name";
constexpr const char* TreatDescription = "xp_consumable_description";
constexpr const char* BadgeDescription = "rank_up_consumable_description";

constexpr ItemFacts Treat(ItemType type, const char* sprite, std::int32_t rank, Rarity rarity, const char* size) {
	return {type, sprite, TreatDescription, nullptr, UIButtonIcon::None, rank, rarity, size};
}

// Leaves out the size, so badges keep the default empty text.
constexpr ItemFacts Badge(ItemType type, const char* sprite, std::int32_t rank, Rarity rarity) {
	return {type, sprite, BadgeDescription, nullptr, UIButtonIcon::None, rank, rarity};
}

using enum ItemType;
// Rows are found by type, so their order does not matter. Undefined has no row on purpose of the
// fallbacks: Find returns null for it.
constexpr ItemFacts Items[] = {
	{SoftCurrency, "icon_render_coin", "soft_currency_description", "soft_currency_plural_name", UIButtonIcon::Coin},
	{HardCurrency, "icon_gem", "hard_currency_description", "hard_currency_plural_name", UIButtonIcon::Gem},
	{TamingCharm, "icon_render_taming_charm", "taming_charm_description", "taming_charm_plural_name"},
	{Xp, "icon_render_xp", ""},
	{DungeonTicket1, "icon_render_key_coins", TicketDescription, TicketPlural, UIButtonIcon::DungeonTicket1},
	{DungeonTicket2, "icon_render_key_relics", TicketDescription, TicketPlural, UIButtonIcon::DungeonTicket2},
	{DungeonTicket3, "icon_render_key_xp", TicketDescription, TicketPlural, UIButtonIcon::DungeonTicket3},
	Treat(XpConsumable1, "icon_consumables_xp_common", 0, Rarity::Common, "size_tiny_name"),
	Treat(XpConsumable2, "icon_consumables_xp_uncommon", 1, Rarity::Uncommon, "size_small_name"),
	Treat(XpConsumable3, "icon_consumables_xp_rare", 2, Rarity::Rare, "size_medium_name"),
	Treat(XpConsumable4, "icon_consumables_xp_epic", 3, Rarity::Epic, "size_large_name"),
	Treat(XpConsumable5, "icon_consumables_xp_legendary", 4, Rarity::Legendary, "size_giant_name"),
	Badge(RankUpConsumable3, "icon_consumables_rank_rare", 2, Rarity::Rare),
	Badge(RankUpConsumable4, "icon_consumables_rank_epic", 3, Rarity::Epic),
	Badge(RankUpConsumable5, "icon_consumables_rank_legendary", 4, Rarity::Legendary),
};

const ItemFacts* Find(ItemType type) {
	const auto* found = std::ranges::find(Items, type, &ItemFacts::type);
	return found == std::end(Items) ? nullptr : found;
}

} // namespace

std::int32_t GetRank(ItemType type) {
	const ItemFacts* item = Find(type);
	return item ? item->rank : -1;
}

// Find is used without a null check because each number in the two consumable ranges has a row. A
// consumable added to a range must get a row too.
Rarity ToRarity(ItemType type) { return IsCharacterUpgradeConsumable(type) ? Find(type)->rarity : Rarity::Common; }

// The range checks rely on the enum's numbering: treats are 10 to 14, badges 22 to 24 and tickets
// 5 to 7. A type inserted between the ends of a range would count as a member.
bool IsXpConsumable(ItemType type) { return type >= XpConsumable1 && type <= XpConsumable5; }
bool IsRankUpConsumable(ItemType type) { return type >= RankUpConsumable3 && type <= RankUpConsumable5; }
bool IsCharacterUpgradeConsumable(ItemType type) { return IsXpConsumable(type) || IsRankUpConsumable(type); }
bool IsDungeonTicket(ItemType type) { return type >= DungeonTicket1 && type <= DungeonTicket3; }
// Excludes Xp alone, so Undefined also gives true.
bool IsWalletItem(ItemType type) { return type != Xp; }
std::int64_t MaxValue(ItemType) { return INT64_MAX; }

// Consumables are white here, whereas ToColor gives them the colour of their rarity.
Color ToTextColor(ItemType type) {
	switch (type) {
	case SoftCurrency: return CoinColor;
	case HardCurrency: return GemColor;
	case Xp: return XpColor;
	default: return Color::White;
	}
}

Color ToColor(ItemType type) {
	// Calls the overload for Rarity, so this is not a recursion.
	if (IsCharacterUpgradeConsumable(type)) return ToColor(ToRarity(type));
	// A type without a row is transparent, while one without a text colour of its own, such as a
	// ticket, is white.
	return Find(type) ? ToTextColor(type) : Color::Clear;
}

Color ToFrameColor(ItemType type) {
	if (IsCharacterUpgradeConsumable(type)) return ToColor(ToRarity(type));
	switch (type) {
	case SoftCurrency: return {1, 0.753f, 0};
	case HardCurrency: return GemColor;
	case Xp: return {0, 0.467f, 1};
	default: return Colors::DefaultFrameColor;
	}
}

// Has the same cases as ToFrameColor, so that both parts of a frame match; change them together.
Color ToInnerFrameColor(ItemType type) {
	if (IsCharacterUpgradeConsumable(type)) return ToDarkColor(ToRarity(type));
	switch (type) {
	case SoftCurrency: return {0.62f, 0.4f, 0.098f};
	case HardCurrency: return {0.6575589f, 0, 0.8447f};
	case Xp: return {0.306f, 0.463f, 0.596f};
	default: return Colors::DefaultInnerFrameColor;
	}
}

UIButtonIcon ToTextIcon(ItemType type) {
	const ItemFacts* item = Find(type);
	return item ? item->textIcon : UIButtonIcon::None;
}

std::optional<AtlasSprite> GetIcon(ItemType type, std::int64_t amount) {
	// Coins are decided before the table lookup, so the sprite in their row has no effect here.
	// For other types the amount is ignored.
	if (type == SoftCurrency) return GetCoinSpriteByAmount(amount);
	const ItemFacts* item = Find(type);
	return item ? std::optional(AtlasSprite(Atlases::Items, item->sprite)) : std::nullopt;
}

AtlasSprite GetCoinSpriteByAmount(std::int64_t amount) {
	// 49 coins show the single coin, 50 the pile.
	return {Atlases::Items, amount < 50 ? "icon_render_coin" : "icon_render_coin_pile"};
}

std::string ToDescriptionLocalizationKey(ItemType type) {
	const ItemFacts* item = Find(type);
	return item ? item->description : "";
}

std::string ToSizeLocalizationKey(ItemType type) {
	const ItemFacts* item = Find(type);
	return item ? item->size : "";
}

std::string ToPluralNameKey(ItemType type) {
	const ItemFacts* item = Find(type);
	// Covers both a type without a row and a row without a plural, such as Xp, treats and badges.
	if (!item || !item->plural) throw ArgumentException("itemType: " + NameOf(type) + " has no plural name");
	return item->plural;
}

// Includes Undefined, which makes 16 at present.
std::int32_t ItemTypeCount() { return static_cast<std::int32_t>(GetAllItemTypes().size()); }

// Relies on the ascending order of the list. The numbers have gaps, so this is 24 and not the
// count less one; an array indexed by item type needs 25 entries.
std::int32_t HighestItemTypeId() { return static_cast<std::int32_t>(GetAllItemTypes().back()); }

const std::vector<ItemType>& GetAllItemTypes() {
	// Built at the first call and then shared, so the returned reference stays valid for later
	// callers.
	static const std::vector<ItemType> types = ValuesOf<ItemType>();
	return types;
}

} // namespace critters
