#pragma once

#include "game/rules/RewardSource.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/engine/math/Geometry.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace critters {

class RewardPack;

// How the icons of a reward are animated. Each randomization value is the fraction by which the other value may be
// reduced for an icon.
struct RewardPresentation {
	Vector3 origin = {};
	bool originIsWorld = false; // if true, origin is a position in the battle scene instead of the screen
	bool unifyAmounts = false;  // if true, a single icon shows the whole amount
	float delay = 0.6f;         // seconds in which the icons appear
	float delayRandomization = 0;
	float duration = 1; // seconds in which they fly and shrink
	float durationRandomization = 0.1f;
	float radius = 1; // of the area where they appear, in units of 6 % of the screen's width
	float radiusRandomization = 0;
	float maxDeviation = 0.1f;             // of the curved path, in units of 10 % of the screen's width
	bool allowExceedingEquipments = false; // if false, items that exceed the inventory become coins
	bool forceShowWallet = false;
	std::optional<std::vector<std::string>> party = {}; // who shares the experience; default: the active party
	std::optional<OrderedMap<std::string, std::string>> analyticsParams = {};
};

// Animates rewards, and applies them to the caches when they arrive.
//
//     rewarder->PresentAndApply(pack, source, {.origin = chest, .originIsWorld = true, .unifyAmounts = true});
class IRewarder {
public:
	virtual ~IRewarder() = default;

	virtual void PresentAndApply(
		std::shared_ptr<RewardPack> rewardPack, RewardSource rewardSource, const RewardPresentation& presentation) = 0;
};

} // namespace critters
