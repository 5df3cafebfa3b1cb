/*
 * Compares two items key by key; a later key counts only when the earlier ones are equal.
 */
#include "game/equipment/screens/inventory/StoredEquipment.h"

#include "game/critters/ICharacterInstance.h"

namespace critters {

bool StoredEquipment::ComesBefore(const ICharacterEquipmentInstance& left, const ICharacterEquipmentInstance& right) {
	if (left.equipmentType() != right.equipmentType()) return left.equipmentType() < right.equipmentType();
	if (left.rank() != right.rank()) return left.rank() > right.rank();
	// Strict, so equal items never come before each other, as the standard sorting algorithms
	// require.
	return left.rarity() > right.rarity();
}

} // namespace critters
