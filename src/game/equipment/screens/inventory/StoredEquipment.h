#pragma once

#include <memory>

class EquipmentHandler;
class EquipmentInfoManager;
class ICharacterEquipmentInstance;
class IconCacheProvider;

// What all lists of stored equipment have in common.
namespace StoredEquipment {

// By slot, then the highest rank first, then the highest rarity.
bool ComesBefore(const ICharacterEquipmentInstance& left, const ICharacterEquipmentInstance& right);
// A live item whose icons belong to the cache.
std::shared_ptr<EquipmentHandler> MakeHandler(
	std::shared_ptr<ICharacterEquipmentInstance> item, const EquipmentInfoManager& info, IconCacheProvider& icons);

} // namespace StoredEquipment
