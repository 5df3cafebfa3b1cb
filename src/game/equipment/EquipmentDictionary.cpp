#include "game/equipment/EquipmentDictionary.h"

#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

namespace critters {

namespace {

template<class Key, class Row>
const OrderedMap<Key, Row>& Filled(OrderedMap<Key, Row>& table, const Array<Row>& rows, Key Row::* key) {
	if (!table.empty()) return table;
	OrderedMap<Key, Row> filled;
	for (const Row& row : rows) {
		if (!filled.TryAdd(row.*key, row)) ThrowDuplicateKey(NameOf(row.*key));
	}
	return table = std::move(filled);
}

} // namespace

const OrderedMap<EquipmentSet::SetEffect, EquipmentSetShapeIcons>& EquipmentDictionary::iconsBySet() const {
	return Filled(iconsBySet_, equipmentIcons, &EquipmentSetShapeIcons::setEffect);
}

const OrderedMap<EquipmentType, EquipmentShapeData>& EquipmentDictionary::shapeDataByType() const {
	return Filled(shapeDataByType_, shapeData, &EquipmentShapeData::equipmentType);
}

void EquipmentDictionary::List(Members& m) {
	m("sets", sets)("shapeData", shapeData)("equipmentIcons", equipmentIcons);
}

} // namespace critters
