#pragma once

#include "base/events/BindableEvent.h"
#include "base/events/Disposables.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/scene/Object.h"
#include "game/equipment/EquipmentType.h"

#include <optional>

class EquipmentCard;
class EquipmentDetailsTooltip;
class EquipmentInfoManager;
class EquipmentSlotView;
class ICharacterEquipmentInstance;
class IconCacheProvider;
class IEquipmentsReader;
class NewCharacterHandler;
class SetEffectsView;

// What one critter wears: its six slots, the bonuses of its sets and the tooltip of a worn item. When a new piece
// completes a set, the pieces jump and the bonus flies in. Selecting is up to the host's controller.
class EquipmentSlotsView final : public Component {
public:
	Ref<EquipmentDetailsTooltip> tooltip;

	BindableEvent<Ref<EquipmentSlotView>> onSlotSelected{true}; // an empty one
	BindableEvent<Ref<EquipmentCard>> onEquipmentSelected{true};

	// Once, before the first critter: the shapes of the empty slots and the icons of the sets.
	void SetIcons(const EquipmentInfoManager& info, IconCacheProvider& icons);
	// The pips follow the inventory's counts of new items.
	void SetCharacter(const NewCharacterHandler& critter, const IEquipmentsReader& inventory);
	// Celebrates the bonus that the last SetCharacter switched on, if there is one.
	void AnimateSetEffectButton(const ICharacterEquipmentInstance* item);
	void HideSetEffects();
	void Disable();

	EquipmentSlotView& GetSlotOfType(EquipmentType type) const;
	void MarkSlots(const std::function<bool(EquipmentType)>& isSelected);
	// Null when all slots are empty.
	Ref<EquipmentCard> GetFirstNotNullSlotCard() const;
	void ResetSlotsTransforms();

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override;

private:
	void StopMotion();

	std::vector<Ref<EquipmentSlotView>> slotView;
	Ref<SetEffectsView> setEffects;

	Disposables characterDisposables;
	std::optional<std::size_t> lastChangedEffectIndex;
	Tween slotMotion;
};
