/*
 * Gives each tab of the store its icon, name key and header key from one table. The three public
 * functions use the same lookup, so they all reject the same values.
 */
#include "game/store/StoreTabType.h"

#include "velmora/base/Exception.h"

#include <array>

namespace critters {

namespace {

struct TabFacts {
	const char* sprite;
	const char* nameKey;
	const char* headerKey;
};

// The table is static, so the returned reference stays valid.
const TabFacts& Facts(StoreTabType menuTabType) {
	static constexpr std::array<TabFacts, 6> tabs{{
		{"hd-star", "store_tab_home", "home_shop_header"},
		{"icon_render_shield", "store_tab_equipments", "equipments_shop_header"},
		{"icon_render_bone", "store_tab_characters", "characters_shop_header"},
		{"icon_consumables_xp_common", "store_tab_consumables", "consumables_shop_header"},
		{"icon_currencies_render", "store_tab_currencies", "currencies_shop_header"},
		{"icon_render_shop_other", "store_tab_other", ""},
	}};
	// The table has no row for Undefined: Home, 1, becomes index 0 and Other, 6, becomes 5.
	// Undefined, 0, wraps around to the largest index and so fails the range check too.
	const auto index = static_cast<std::size_t>(menuTabType) - 1;
	if (index >= tabs.size()) {
		throw ArgumentException("menuTabType: " + NameOf(menuTabType) + " is no tab of the store");
	}
	return tabs[index];
}

} // namespace

AtlasSprite ToIconAddress(StoreTabType menuTabType) { return {Atlases::Interface, Facts(menuTabType).sprite}; }
std::string ToLocalizationKey(StoreTabType menuTabType) { return Facts(menuTabType).nameKey; }
std::string ToHeaderLocalizationKey(StoreTabType menuTabType) { return Facts(menuTabType).headerKey; }

} // namespace critters
