#pragma once

#include "game/equipment/EquipmentSet.h"

#include <memory>

namespace critters {

class Economy;
class RewardPack;

// The lesson about equipment that runs while the flag improvedCollectionFtue is off waits for a relic of this set.
constexpr auto FirstRelicSet = EquipmentSet::SetEffect::LifePercentage;

// A plain weapon of that set. The first boss leaves it, since no chest has a relic so early.
std::shared_ptr<RewardPack> CreateFirstRelic(const Economy& economy);

} // namespace critters
