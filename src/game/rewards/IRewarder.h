#pragma once

#include "base/collections/OrderedMap.h"
#include "engine/math/Geometry.h"
#include "game/rules/RewardSource.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class RewardPack;

// How the icons of a reward fly. Each randomization is the fraction by which an icon's value may be shortened.
struct RewardPresentation {
	Vector3 origin = {};
	bool originIsWorld = false; // a point of the battle instead of one on the screen
	bool unifyAmounts = false;  // one icon with the whole amount instead of one for each unit
	float delay = 0.6f;         // seconds in which the icons pop out
	float delayRandomization = 0;
	float duration = 1; // seconds in which they fly and shrink
	float durationRandomization = 0.1f;
	float radius = 1; // of the spread, in units of 6 % of the screen's width
	float radiusRandomization = 0;
	float maxDeviation = 0.1f;             // bend of the path, in units of 10 % of the screen's width
	bool allowExceedingEquipments = false; // otherwise what does not fit into the inventory becomes coins
	bool forceShowWallet = false;
	std::optional<std::vector<std::string>> party = {}; // who shares the experience, if not the active party
	std::optional<OrderedMap<std::string, std::string>> analyticsParams = {};
};

// Shows rewards being collected and applies them to the caches as they land.
//
//     rewarder->PresentAndApply(pack, source, {.origin = chest, .originIsWorld = true, .unifyAmounts = true});
class IRewarder {
public:
	virtual ~IRewarder() = default;

	virtual void PresentAndApply(
		std::shared_ptr<RewardPack> rewardPack, RewardSource rewardSource, const RewardPresentation& presentation) = 0;
};
