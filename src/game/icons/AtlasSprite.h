#pragma once

#include <string>

class Members;

// Names a sprite in the game's data: one of an atlas, or, without an atlas, a picture that stands alone.
struct SpriteReference {
	std::string atlas;  // address or asset id
	std::string sprite; // its name in the atlas; alone: address or asset id
	bool spriteAddressIsGuid = false;

	SpriteReference() = default;
	SpriteReference(std::string atlas, std::string sprite) : atlas(std::move(atlas)), sprite(std::move(sprite)) {}

	bool operator==(const SpriteReference&) const = default;
	// Whether it names anything that can be loaded.
	bool IsValid() const { return !sprite.empty() && (!atlas.empty() || spriteAddressIsGuid); }
	std::string ToText() const { return atlas + ":" + sprite; }

	void List(Members& m);
};

// The name that data and screens use. The picture files of the engine call their entries the same, so the class itself
// has another one.
using AtlasSprite = SpriteReference;

// Atlases that the code itself takes sprites from.
namespace Atlases {
inline constexpr const char* Items = "20ccbbffa7666bf498a1959d8ee66182";
inline constexpr const char* Interface = "UI Atlas";
} // namespace Atlases
