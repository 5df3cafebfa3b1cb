#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

namespace critters {

class EquipmentCard;
class EquipmentDetailsTooltip;
class ICharacterEquipmentInstance;
class IClickable;

// The inventory next to a critter's equipment slots. The template's view class determines which controller is used. The
// getters are for tutorials and return null while no card is visible.
class BaseEquipmentInventoryView : public Component {
public:
	using RelicAndCard = std::pair<std::shared_ptr<ICharacterEquipmentInstance>, Ref<IClickable>>;

	Ref<EquipmentDetailsTooltip> equipmentDetailsTooltip;

	virtual RelicAndCard GetFirstRelicAndCard() const = 0;
	Ref<IClickable> GetFirstCard() const { return GetFirstRelicAndCard().second; }
};

} // namespace critters
