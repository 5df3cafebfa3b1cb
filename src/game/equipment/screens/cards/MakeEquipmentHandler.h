#pragma once

#include <memory>

namespace critters {

class EquipmentHandler;
class EquipmentInfoManager;
class ICharacterEquipmentInstance;
class IconCacheProvider;

// Creates an EquipmentHandler for a saved item, with icons from the icon cache. The caller disposes it.
std::shared_ptr<EquipmentHandler> MakeEquipmentHandler(
	std::shared_ptr<ICharacterEquipmentInstance> item, const EquipmentInfoManager& info, IconCacheProvider& icons);

} // namespace critters
