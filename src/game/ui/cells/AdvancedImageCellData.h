#pragma once

#include "game/rules/Colors.h"

#include <memory>
#include <optional>
#include <string>

namespace critters {

class IAsyncSpriteProvider;

// The display data of an AdvancedImageCell. An empty text hides its label.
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

// The display data of one piece of equipment that a stage can drop, as maps show it.
struct EquipmentInfoArgs {
	std::shared_ptr<IAsyncSpriteProvider> equipmentIconProvider{};
	std::shared_ptr<IAsyncSpriteProvider> setIconProvider{};
	Color backgroundColor{};
	Color setColor{};
	std::string setName{};
	std::string equipmentName{};
};

} // namespace critters
