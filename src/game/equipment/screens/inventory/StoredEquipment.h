#pragma once

class ICharacterEquipmentInstance;

// What all lists of stored equipment have in common.
namespace StoredEquipment {

// By slot, then the highest rank first, then the highest rarity.
bool ComesBefore(const ICharacterEquipmentInstance& left, const ICharacterEquipmentInstance& right);

} // namespace StoredEquipment
