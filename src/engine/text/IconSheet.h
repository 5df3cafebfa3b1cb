#pragma once

#include "engine/picture/Sprite.h"

// The icons that stand in texts, from icons.csv: the sheet's name, the number that tags use, and the picture.
class IconSheet {
public:
	// Empty when the sheet has no such icon.
	static const Sprite& Find(std::string_view sheet, std::uint32_t number);
};
