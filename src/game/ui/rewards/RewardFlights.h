#pragma once

#include "game/rewards/IRewarder.h"

// How rewards fly from the buttons of popups.
namespace RewardFlights {

// Brisk and all at once, for a popup that hides the wallet: it is shown for the flight.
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

// A slower stream, in which each icon takes its own time.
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
