#pragma once

#include "base/Owned.h"
#include "base/events/BindableEvent.h"
#include "engine/scene/Ref.h"
#include "game/equipment/EquipmentSet.h"

class EquipmentCard;
class IClickable;

// What the equipment tab needs of an inventory: the set pages of the information panel, or the grouped grid of the
// roster. An inventory follows the stored equipment by itself, reports taps and marks what the tab selects.
class IEquipmentInventoryViewController : public Owned, public IDisposable {
public:
	BindableEvent<Ref<EquipmentCard>> onSelectEquipment{true};
	// The selected card is about to leave the screen.
	BindableEvent<> forceDeSelect;

	// The inventory comes into sight, for a slot or, with Undefined, as a whole.
	virtual void Present(EquipmentType equipmentType) = 0;
	// Back to what it showed at first.
	virtual void ResetView() = 0;
	virtual void ResetScrollPosition() = 0;
	virtual void StopScrolling() = 0;

	virtual void Select(EquipmentCard& card) = 0;
	virtual void Deselect() = 0;

	// For lessons. Null where the inventory has no such thing.
	virtual Ref<IClickable> GetSetButton(EquipmentSet::SetEffect) const { return nullptr; }
	virtual Ref<IClickable> GetEquipmentCard(int) { return nullptr; }
};
