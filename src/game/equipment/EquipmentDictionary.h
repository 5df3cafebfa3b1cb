#pragma once

#include "game/equipment/EquipmentSet.h"
#include "velmora/base/collections/Array.h"
#include "velmora/base/collections/OrderedMap.h"

namespace critters {

// The configuration of all equipment sets, and the icons of their pieces.
class EquipmentDictionary {
public:
	Array<EquipmentSet> sets;
	Array<EquipmentShapeData> shapeData;
	Array<EquipmentSetShapeIcons> equipmentIcons;

	// Built on first use. Duplicate keys throw ArgumentException.
	const OrderedMap<EquipmentSet::SetEffect, EquipmentSetShapeIcons>& iconsBySet() const;
	const OrderedMap<EquipmentType, EquipmentShapeData>& shapeDataByType() const;

	void List(Members& m);

private:
	mutable OrderedMap<EquipmentSet::SetEffect, EquipmentSetShapeIcons> iconsBySet_;
	mutable OrderedMap<EquipmentType, EquipmentShapeData> shapeDataByType_;
};

} // namespace critters
