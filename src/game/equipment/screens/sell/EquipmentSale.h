#pragma once

#include "game/rewards/IRewarder.h"

// How the coins for sold equipment fly from a point of the screen into the wallet.
inline RewardPresentation EquipmentSalePresentation(const Vector3& origin) {
	return {.origin = origin,
		.delay = 0.8f,
		.delayRandomization = 0.5f,
		.duration = 1.8f,
		.durationRandomization = 0.5f,
		.radius = 0.4f,
		.radiusRandomization = 0.5f,
		.maxDeviation = 0.65f};
}
