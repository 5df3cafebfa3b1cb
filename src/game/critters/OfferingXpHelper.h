#pragma once

#include "base/collections/OrderedMap.h"
#include "game/wallet/ItemType.h"

#include <memory>
#include <vector>

class Economy;
class ICharacterInstance;
class NewCharacterHandler;
class UpgradeOffering;

// How much experience offered critters and consumables are worth. The screen that previews it, the service that expects
// it and the backend that gives it all ask here, since any difference would restart the game. Null critters count
// nothing.
namespace OfferingXpHelper {

// The critters of the offerings themselves are not counted, only their consumables.
std::int64_t CalculateOfferingXp(const Economy& economy,
	const std::vector<std::shared_ptr<ICharacterInstance>>& characterOfferings,
	const std::vector<UpgradeOffering>& offerings);
std::int64_t CalculateOfferingXp(const Economy& economy,
	const std::vector<std::shared_ptr<NewCharacterHandler>>& characterOfferings,
	const std::vector<UpgradeOffering>& offerings);
std::int64_t CalculateOfferingXp(const Economy& economy,
	const std::vector<std::shared_ptr<ICharacterInstance>>& characterOfferings,
	const OrderedMap<ItemType, std::int64_t>& consumables);

// Everything that is offered.
std::int64_t CalculateOfferingXp(const Economy& economy, const std::vector<UpgradeOffering>& offerings);

} // namespace OfferingXpHelper
