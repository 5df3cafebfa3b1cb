#pragma once

#include "velmora/engine/picture/Sprite.h"

namespace velmora {

// The inline icons of rich text, from icons.csv: a sheet's name, the number that <sprite> tags use, and the sprite.
class IconSheet {
public:
	// Empty when the sheet has no such icon.
	static const Sprite& Find(std::string_view sheet, std::uint32_t number);
};

} // namespace velmora
