#include "game/equipment/screens/inventory/StoredEquipment.h"

#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/ui/controllers/IconCacheProvider.h"

bool StoredEquipment::ComesBefore(const ICharacterEquipmentInstance& left, const ICharacterEquipmentInstance& right) {
	if (left.equipmentType() != right.equipmentType()) return left.equipmentType() < right.equipmentType();
	if (left.rank() != right.rank()) return left.rank() > right.rank();
	return left.rarity() > right.rarity();
}

std::shared_ptr<EquipmentHandler> StoredEquipment::MakeHandler(
	std::shared_ptr<ICharacterEquipmentInstance> item, const EquipmentInfoManager& info, IconCacheProvider& icons) {
	return Make<EquipmentHandler>(
		item, icons.GetEquipmentIcon(*item), icons.GetSetIcon(*item), info.GetSetByEffect(item->set()));
}
