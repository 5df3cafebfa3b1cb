#pragma once

#include <memory>

class EquipmentHandler;
class EquipmentInfoManager;
class ICharacterEquipmentInstance;
class IconCacheProvider;

// Makes a live item of a saved one, for screens. Its icons belong to the cache. The caller disposes it.
std::shared_ptr<EquipmentHandler> MakeEquipmentHandler(
	std::shared_ptr<ICharacterEquipmentInstance> item, const EquipmentInfoManager& info, IconCacheProvider& icons);
