/*
 * Maps a gender to its icon; Undefined has none, so callers must handle the empty result.
 */
#include "game/critters/Gender.h"

namespace critters {

std::optional<AtlasSprite> GetSprite(Gender gender) {
	switch (gender) {
	case Gender::Male: return AtlasSprite(Atlases::Items, "icon-male");
	case Gender::Female: return AtlasSprite(Atlases::Items, "icon-female");
	default: return std::nullopt;
	}
}

} // namespace critters
