#pragma once

#include "game/equipment/EquipmentType.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace critters {

class EquipmentCard;
class EquipmentDetailsTooltip;
class ICharacterEquipmentInstance;
class IClickable;

// The inventory next to a critter's equipment slots. The template's view class determines which controller is used.
class BaseEquipmentInventoryView : public Component {
public:
	using RelicAndCard = std::pair<std::shared_ptr<ICharacterEquipmentInstance>, Ref<IClickable>>;

	Ref<EquipmentDetailsTooltip> equipmentDetailsTooltip;

	// For tutorials. Both are null while no relic of this type is visible.
	virtual RelicAndCard GetFirstRelicAndCard(EquipmentType type) const = 0;
};

} // namespace critters
