#pragma once

#include "game/rules/Rarity.h"

class ParticleSystem;

// Tints an effect in a rarity's colour and thins it out. Its template holds the amounts for the rarest critters.
void ApplyRarity(ParticleSystem& particles, Rarity rarity);
