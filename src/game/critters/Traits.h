#pragma once

#include "base/Enum.h"
#include "engine/math/Color.h"
#include "game/icons/AtlasSprite.h"

#include <optional>

// What critters and skills are made of; each trait beats another.
ENUM_OF(std::uint16_t, Traits, Neutral, Fire = 1, Grass = 2, Electric = 4, Water = 8, Rock = 16, Light = 32, Dark = 64,
	Brute = 128, Spike = 256, Air = 512, All = 65535);
ENUM_FLAGS(Traits);

// Only single traits and Neutral have a picture and a name key; for others these give none, the empty text and white.
std::optional<AtlasSprite> GetSpriteAddress(Traits trait);
std::string ToLocalizationKey(Traits trait);
std::string LocalizedTraitName(Traits trait);
Color GetColor(Traits trait);

// The single traits of a mask, in the order in which players see their names and pictures. Neutral stands for itself.
std::vector<Traits> SingleTraits(Traits traits);
// Their names in the player's language, each on a line of its own.
std::string Localized(Traits traits);
