#pragma once

#include "game/icons/IAsyncSpriteProvider.h"
#include "game/rules/Colors.h"

namespace critters {

// The state of an area. Selected is the area in which the player currently fights.
ENUM(IslandState, Undefined, Locked, Available, Selected, ComingSoon);

// A critter that can be found on an island.
struct IslandViewCellData {
	std::shared_ptr<IAsyncSpriteProvider> spriteProvider = {};
	Color frameColor = Colors::DefaultFrameColor;
	bool isDiscovered = false;
};

// The display data of one island. The controller that created it owns the sprites.
struct IslandData {
	std::int32_t index = 0; // area index
	Color islandTint = {};
	Color bannerColor = {};
	Color bannerSpriteBGColor = {};
	std::string bannerText = {}; // a localization key or plain text
	std::shared_ptr<IAsyncSpriteProvider> islandSpriteProvider = {};
	std::shared_ptr<IAsyncSpriteProvider> bannerSpriteProvider = {}; // null hides the banner's icon
	IslandState state{};
	std::vector<IslandViewCellData> cells = {};
	bool isCompleted = false;
};

} // namespace critters
