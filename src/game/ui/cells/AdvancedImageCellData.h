#pragma once

#include "game/rules/Colors.h"

#include <memory>
#include <optional>
#include <string>

class IAsyncSpriteProvider;

// What an image cell shows. A blank text hides its corner.
struct AdvancedImageCellData {
	std::shared_ptr<IAsyncSpriteProvider> spriteProvider{};
	bool isCharacterImage = false;
	std::string bottomLeftText{};
	std::string bottomRightText{};
	std::string starsText{};
	Color frameColor = Colors::DefaultFrameColor;
	Color innerColor = Colors::DefaultInnerFrameColor;
	std::optional<std::int32_t> rank{}; // stars to light; absent hides the row
	bool enableInteraction = false;
};

// One piece of equipment, as a map shows what a stage drops.
struct EquipmentInfoArgs {
	std::shared_ptr<IAsyncSpriteProvider> equipmentIconProvider{};
	std::shared_ptr<IAsyncSpriteProvider> setIconProvider{};
	Color backgroundColor{};
	Color setColor{};
	std::string setName{};
	std::string equipmentName{};
};
