/*
 * Maps a single role to its icon and name, and treats anything without an icon as unnamed.
 */
#include "game/critters/CharacterRole.h"

namespace critters {

std::optional<AtlasSprite> GetSprite(CharacterRole role) {
	switch (role) {
	case CharacterRole::Tank: return AtlasSprite(Atlases::Items, "icon_render_shield");
	case CharacterRole::Fighter: return AtlasSprite(Atlases::Items, "sword@2x");
	case CharacterRole::Mage: return AtlasSprite(Atlases::Items, "scepter");
	case CharacterRole::Support: return AtlasSprite(Atlases::Items, "health-kit");
	default: return std::nullopt;
	}
}

// A combination such as Tank | Mage (5) matches no case in GetSprite, so it is "Unknown" too.
std::string GetName(CharacterRole role) { return GetSprite(role) ? NameOf(role) : "Unknown"; }

} // namespace critters
