#pragma once

namespace critters {

class ICharacterEquipmentInstance;

// Shared by all lists of equipment in the inventory.
namespace StoredEquipment {

// The sort order: by slot, then by descending rank, then by descending rarity.
bool ComesBefore(const ICharacterEquipmentInstance& left, const ICharacterEquipmentInstance& right);

} // namespace StoredEquipment

} // namespace critters
