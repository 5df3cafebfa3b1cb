#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class EquipmentCard;
class EquipmentDetailsTooltip;
class ICharacterEquipmentInstance;
class IClickable;

// The stored equipment beside a critter's slots. The class of the view in a template decides which controller drives
// it. The getters are for lessons, and answer null while no card is in view.
class BaseEquipmentInventoryView : public Component {
public:
	using RelicAndCard = std::pair<std::shared_ptr<ICharacterEquipmentInstance>, Ref<IClickable>>;

	Ref<EquipmentDetailsTooltip> equipmentDetailsTooltip;

	virtual RelicAndCard GetFirstRelicAndCard() const = 0;
	Ref<IClickable> GetFirstCard() const { return GetFirstRelicAndCard().second; }
};
