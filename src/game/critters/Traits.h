#pragma once

#include "game/icons/AtlasSprite.h"
#include "velmora/base/Enum.h"
#include "velmora/engine/math/Color.h"

#include <optional>

namespace critters {

// The elemental types of critters and skills, as flags. See AffinitySystemManager for their strengths and weaknesses.
ENUM_OF(std::uint16_t, Traits, Neutral, Fire = 1, Grass = 2, Electric = 4, Water = 8, Rock = 16, Light = 32, Dark = 64,
	Brute = 128, Spike = 256, Air = 512, All = 65535);
ENUM_FLAGS(Traits);

// Defined only for single traits and Neutral. For others they return no sprite, an empty text and white.
std::optional<AtlasSprite> GetSpriteAddress(Traits trait);
std::string ToLocalizationKey(Traits trait);
std::string LocalizedTraitName(Traits trait);
Color GetColor(Traits trait);

// Splits a mask into single traits, in the order in which players see them. Neutral returns itself.
std::vector<Traits> SingleTraits(Traits traits);
// The localized names, one on each line.
std::string Localized(Traits traits);

} // namespace critters
