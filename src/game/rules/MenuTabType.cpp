#include "game/rules/MenuTabType.h"

#include "velmora/base/Exception.h"

#include <array>

namespace critters {

AtlasSprite ToIconAddress(MenuTabType menuTabType) {
	constexpr std::array sprites{"icon_render_shop", "icon_render_cards", "icon_render_map", "icon_render_egg",
		"icon_render_cards", "icon-render-dumbbell", "icon_render_dungeons"};
	const auto index = static_cast<std::size_t>(menuTabType) - 1;
	if (index >= sprites.size()) throw ArgumentException("menuTabType: " + NameOf(menuTabType) + " has no icon");
	return {Atlases::Interface, sprites[index]};
}

} // namespace critters
