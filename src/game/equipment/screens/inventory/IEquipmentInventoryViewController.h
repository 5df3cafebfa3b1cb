#pragma once

#include "game/equipment/EquipmentSet.h"
#include "velmora/base/Owned.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/Ref.h"

namespace critters {

class EquipmentCard;
class IClickable;

// The inventory that the equipment tab uses: either the set pages of the information panel or the grouped grid of the
// roster. An inventory updates itself when items are added or removed. It reports taps and highlights the selected
// item.
class IEquipmentInventoryViewController : public Owned, public IDisposable {
public:
	BindableEvent<Ref<EquipmentCard>> onSelectEquipment{true};
	// Raised when the selected card is about to disappear.
	BindableEvent<> forceDeSelect;

	// Shows the inventory for a slot, or all of it when the slot is Undefined.
	virtual void Present(EquipmentType equipmentType) = 0;
	// Returns to the initial page.
	virtual void ResetView() = 0;
	virtual void ResetScrollPosition() = 0;
	virtual void StopScrolling() = 0;

	virtual void Select(EquipmentCard& card) = 0;
	virtual void Deselect() = 0;

	// For tutorials. Null when the inventory has no such element.
	virtual Ref<IClickable> GetSetButton(EquipmentSet::SetEffect) const { return nullptr; }
	virtual Ref<IClickable> GetEquipmentCard(int) { return nullptr; }
	// Scrolls to the first item of this type.
	virtual void ShowFirst(EquipmentType) {}
};

} // namespace critters
