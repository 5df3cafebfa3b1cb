#pragma once

#include "game/equipment/EquipmentType.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

#include <optional>

namespace critters {

class EquipmentCard;
class EquipmentDetailsTooltip;
class EquipmentInfoManager;
class EquipmentSlotView;
class ICharacterEquipmentInstance;
class IconCacheProvider;
class IEquipmentsReader;
class NewCharacterHandler;
class SetEffectsView;

// The equipment of a critter: six slots, the bonuses of its sets, and the tooltip of an equipped item. When a new item
// completes a set, its pieces jump and the bonus flies in. The host's controller handles the selection.
class EquipmentSlotsView final : public Component {
public:
	Ref<EquipmentDetailsTooltip> tooltip;

	BindableEvent<Ref<EquipmentSlotView>> onSlotSelected{true}; // only empty slots
	BindableEvent<Ref<EquipmentCard>> onEquipmentSelected{true};

	// Sets the icons of the empty slots and of the sets. Call it once, before the first critter is shown.
	void SetIcons(const EquipmentInfoManager& info, IconCacheProvider& icons);
	// Also binds the slots' badges to the inventory's numbers of new items.
	void SetCharacter(const NewCharacterHandler& critter, const IEquipmentsReader& inventory);
	// Animates the bonus that the last SetCharacter has activated, if any.
	void AnimateSetEffectButton(const ICharacterEquipmentInstance* item);
	void HideSetEffects();
	bool showsSetEffects() const;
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

} // namespace critters
