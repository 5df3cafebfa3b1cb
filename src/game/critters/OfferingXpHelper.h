#pragma once

#include "game/wallet/ItemType.h"
#include "velmora/base/collections/OrderedMap.h"

#include <memory>
#include <vector>

namespace critters {

class Economy;
class ICharacterInstance;
class NewCharacterHandler;
class UpgradeOffering;

// Computes how much experience a critter gains from sacrificed critters and consumables. The screen's preview, the
// service and the backend share this code, since different results would restart the game. Null critters are ignored.
namespace OfferingXpHelper {

// Counts characterOfferings and the consumables in offerings, but not the critters in offerings.
std::int64_t CalculateOfferingXp(const Economy& economy,
	const std::vector<std::shared_ptr<ICharacterInstance>>& characterOfferings,
	const std::vector<UpgradeOffering>& offerings);
std::int64_t CalculateOfferingXp(const Economy& economy,
	const std::vector<std::shared_ptr<NewCharacterHandler>>& characterOfferings,
	const std::vector<UpgradeOffering>& offerings);
std::int64_t CalculateOfferingXp(const Economy& economy,
	const std::vector<std::shared_ptr<ICharacterInstance>>& characterOfferings,
	const OrderedMap<ItemType, std::int64_t>& consumables);

// Counts critters and consumables.
std::int64_t CalculateOfferingXp(const Economy& economy, const std::vector<UpgradeOffering>& offerings);

} // namespace OfferingXpHelper

} // namespace critters
