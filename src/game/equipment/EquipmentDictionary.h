#pragma once

#include "base/collections/Array.h"
#include "base/collections/OrderedMap.h"
#include "game/equipment/EquipmentSet.h"

// All sets of equipment, and how their pieces look.
class EquipmentDictionary {
public:
	Array<EquipmentSet> sets;
	Array<EquipmentShapeData> shapeData;
	Array<EquipmentSetShapeIcons> equipmentIcons;

	// Made when first asked for. Two rows with one key throw ArgumentException.
	const OrderedMap<EquipmentSet::SetEffect, EquipmentSetShapeIcons>& iconsBySet() const;
	const OrderedMap<EquipmentType, EquipmentShapeData>& shapeDataByType() const;

	void List(Members& m);

private:
	mutable OrderedMap<EquipmentSet::SetEffect, EquipmentSetShapeIcons> iconsBySet_;
	mutable OrderedMap<EquipmentType, EquipmentShapeData> shapeDataByType_;
};
