/*
 * Thins out a particle effect by rarity, dividing its steady emission and its bursts by the same
 * divisor. The amounts are changed in place, so a second call on the same effect would shrink them
 * again.
 */
#include "game/critters/screens/presenter/RarityParticles.h"

#include "velmora/engine/motion/ParticleSystem.h"

#include <algorithm>

namespace critters {

namespace {

float DivisorOf(Rarity rarity) {
	switch (rarity) {
	case Rarity::Common: return 3;
	case Rarity::Uncommon: return 2.5f;
	case Rarity::Rare: return 2;
	case Rarity::Epic: return 1.5f;
	default: return 1;
	}
}

} // namespace

void ApplyRarity(ParticleSystem& particles, Rarity rarity) {
	const float divisor = DivisorOf(rarity);
	particles.tint = ToColor(rarity);
	particles.emission.ScaleValues(1 / divisor);
	// The cast rounds down, and the minimum keeps small bursts alive: for Common, 10 becomes 3,
	// while 2 would become 0 and is raised to 1.
	for (auto& burst : particles.bursts) burst.count = std::max(1, static_cast<int>(burst.count / divisor));
}

} // namespace critters
