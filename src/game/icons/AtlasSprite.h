#pragma once

#include <string>

namespace velmora {
class Members;
}

namespace critters {

// Identifies a sprite in the game's data: either in an atlas or, without an atlas, as a separate picture.
struct AtlasSprite {
	std::string atlas;  // address or asset id
	std::string sprite; // name in the atlas; without one, an address or asset id
	bool spriteAddressIsGuid = false;

	AtlasSprite() = default;
	AtlasSprite(std::string atlas, std::string sprite) : atlas(std::move(atlas)), sprite(std::move(sprite)) {}

	bool operator==(const AtlasSprite&) const = default;
	// True if it refers to something that can be loaded.
	bool IsValid() const { return !sprite.empty() && (!atlas.empty() || spriteAddressIsGuid); }
	std::string ToText() const { return atlas + ":" + sprite; }

	void List(Members& m);
};

// The atlases that are used directly in code.
namespace Atlases {
inline constexpr const char* Items = "20ccbbffa7666bf498a1959d8ee66182";
inline constexpr const char* Interface = "UI Atlas";
} // namespace Atlases

} // namespace critters
