#pragma once

#include "game/equipment/EquipmentType.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

#include <optional>

namespace critters {

class AsyncImage;
class EquipmentCard;
class EquipmentHandler;
class IAsyncSpriteProvider;
class ShinyMotionController;
class UiButton;

// An equipment slot of a critter: the card of the equipped item, or an icon of what fits. A badge shows that the
// inventory has new items for the slot.
class EquipmentSlotView final : public Component {
public:
	EquipmentType equipmentType{};
	Ref<EquipmentCard> equipmentCard;
	Ref<UiButton> button; // handles taps while the slot is empty

	// Null while the slot is empty.
	const std::shared_ptr<EquipmentHandler>& item() const { return item_; }

	void SetIcon(std::shared_ptr<IAsyncSpriteProvider> provider);
	void SetEquipmentCard(std::shared_ptr<EquipmentHandler> item);
	void SetHasNewEquipment(bool hasNew);
	void SetSelectionState(bool selected);
	// Restores the position, rotation and scale that the slot had at the first call.
	void ResetTransform();
	// Adds a jump with a golden glow to the sequence.
	void AddJump(Sequence& sequence, double start);

	void List(Members& m) override;

private:
	struct Pose {
		Vector2 position;
		Vector3 angles;
		Vector3 scale;
	};

	Ref<AsyncImage> icon;
	Ref<Object> selectedBorder;
	Ref<Object> plusIcon;
	Ref<Object> pip;
	Ref<ShinyMotionController> shinyMotionController;

	std::shared_ptr<EquipmentHandler> item_;
	std::optional<Pose> restingPose;
};

} // namespace critters
