#pragma once

#include "game/rules/Rarity.h"

namespace velmora {
class ParticleSystem;
}

namespace critters {

// Tints an effect in the colour of the rarity and reduces the number of particles. The template defines the amounts for
// the highest rarity.
void ApplyRarity(ParticleSystem& particles, Rarity rarity);

} // namespace critters
