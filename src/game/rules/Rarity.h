#pragma once

#include "velmora/base/Enum.h"
#include "velmora/engine/math/Color.h"

namespace critters {

enum class CharacterAge : std::uint8_t;

// Saves hold the number, so new values come at the end.
ENUM_OF(std::uint8_t, Rarity, Undefined, Common, Uncommon, Rare, Epic, Legendary, Mythic);

std::string ToLocalizationKey(Rarity rarity);
Color ToColor(Rarity rarity);
Color ToLightColor(Rarity rarity);
Color ToDarkColor(Rarity rarity);

std::int32_t SkillsCount(Rarity rarity);
std::int32_t MaxRank(Rarity rarity);
// The rank at which a critter of this rarity starts. It can rise above that.
std::uint8_t StartingRank(Rarity rarity);
// A critter is a baby at its starting rank, and an adult at any higher one.
CharacterAge AgeByRank(Rarity rarity, std::int32_t rank);

} // namespace critters
