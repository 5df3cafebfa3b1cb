#pragma once

#include "game/icons/IAsyncSpriteProvider.h"
#include "game/rules/Colors.h"

// Where an area stands for the player. Selected is the one in which the party fights.
ENUM(IslandState, Undefined, Locked, Available, Selected, ComingSoon);

// A critter that lives on an island.
struct IslandViewCellData {
	std::shared_ptr<IAsyncSpriteProvider> spriteProvider = {};
	Color frameColor = Colors::DefaultFrameColor;
	bool isDiscovered = false;
};

// One island of the world map. Its pictures belong to the controller that filled it.
struct IslandData {
	std::int32_t index = 0; // of the area
	Color islandTint = {};
	Color bannerColor = {};
	Color bannerSpriteBGColor = {};
	std::string bannerText = {}; // a key, or a finished text
	std::shared_ptr<IAsyncSpriteProvider> islandSpriteProvider = {};
	std::shared_ptr<IAsyncSpriteProvider> bannerSpriteProvider = {}; // null hides the banner's icon
	IslandState state{};
	std::vector<IslandViewCellData> cells = {};
	bool isCompleted = false;
};
