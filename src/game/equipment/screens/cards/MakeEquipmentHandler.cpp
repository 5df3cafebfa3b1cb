/*
 * Bundles an item with its two icons and the set that its set effect belongs to.
 */
#include "game/equipment/screens/cards/MakeEquipmentHandler.h"

#include "game/critters/ICharacterInstance.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/ui/controllers/IconCacheProvider.h"

namespace critters {

std::shared_ptr<EquipmentHandler> MakeEquipmentHandler(
	std::shared_ptr<ICharacterEquipmentInstance> item, const EquipmentInfoManager& info, IconCacheProvider& icons) {
	// The item is dereferenced for the icon lookups, so it must not be null.
	return Make<EquipmentHandler>(
		item, icons.GetEquipmentIcon(*item), icons.GetSetIcon(*item), info.GetSetByEffect(item->set()));
}

} // namespace critters
