#pragma once

#include "game/rewards/IRewarder.h"

namespace critters {

// Presets for the reward animations that start at buttons in popups.
namespace RewardFlights {

// All icons fly at once and quickly. For popups that hide the wallet bar, which is shown meanwhile.
inline RewardPresentation Quick(const Vector3& origin) {
	return {.origin = origin,
		.delay = 0.4f,
		.duration = 1.2f,
		.durationRandomization = 0,
		.radius = 0.4f,
		.radiusRandomization = 0.5f,
		.maxDeviation = 0.65f,
		.forceShowWallet = true};
}

// A slower stream of icons with varying speeds.
inline RewardPresentation Scattered(const Vector3& origin, bool forceShowWallet) {
	return {.origin = origin,
		.delay = 0.8f,
		.delayRandomization = 0.5f,
		.duration = 1.8f,
		.durationRandomization = 0.5f,
		.radius = 0.4f,
		.radiusRandomization = 0.5f,
		.maxDeviation = 0.65f,
		.forceShowWallet = forceShowWallet};
}

} // namespace RewardFlights

} // namespace critters
