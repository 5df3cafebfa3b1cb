/*
 * Shows one equipment slot, either empty with a plus icon or filled with a card, and adds its jump
 * animation to a sequence owned by the caller. SetEquipmentCard switches between the two states.
 * The jump is built around restingPose, which ResetTransform records on its first call and
 * restores on later ones.
 */
#include "game/equipment/screens/slots/EquipmentSlotView.h"

#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/slots/SetEffectsView.h"
#include "game/ui/effects/ShinyMotionController.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

namespace {

constexpr double GlowSeconds = 0.3;
constexpr double RiseSeconds = 0.15;
constexpr float JumpScale = 1.2f;
constexpr float JumpHeight = 20;
constexpr float JumpAngle = 15;

} // namespace

void EquipmentSlotView::List(Members& m) {
	m("equipmentType", equipmentType)("icon", icon)("selectedBorder", selectedBorder);
	m("equipmentCard", equipmentCard)("button", button)("plusIcon", plusIcon)("pip", pip);
	m("shinyMotionController", shinyMotionController);
}

void EquipmentSlotView::SetIcon(std::shared_ptr<IAsyncSpriteProvider> provider) {
	icon->SetProvider(std::move(provider));
}

void EquipmentSlotView::SetEquipmentCard(std::shared_ptr<EquipmentHandler> item) {
	item_ = std::move(item);
	plusIcon->SetActive(!item_);
	// The slot's own button works while the slot is empty. Once filled, the card is there instead.
	button->SetInteractable(!item_);
	// The card is set up before it is shown, and a null item never reaches it.
	if (item_) equipmentCard->Setup(item_);
	equipmentCard->SetActive(item_ != nullptr);
}

void EquipmentSlotView::SetHasNewEquipment(bool hasNew) {
	if (hasNew)
		shinyMotionController->StartShiny();
	else
		shinyMotionController->StopShiny();
	pip->SetActive(hasNew);
}

void EquipmentSlotView::SetSelectionState(bool selected) {
	equipmentCard->SetSelected(selected);
	selectedBorder->SetActive(selected);
}

void EquipmentSlotView::ResetTransform() {
	Transform& transform = object().transform();
	// The first call must come while the slot is at rest, since the pose it finds then is the one
	// restored from now on.
	if (!restingPose) restingPose = {transform.rectangle()->anchoredPosition(), transform.angles(), transform.scale()};
	transform.rectangle()->SetAnchoredPosition(restingPose->position);
	transform.SetAngles(restingPose->angles);
	transform.SetScale(restingPose->scale);
}

void EquipmentSlotView::AddJump(Sequence& sequence, double start) {
	// Puts back a slot that an earlier jump left in mid-air, and makes sure restingPose has a
	// value for the lines below.
	ResetTransform();
	const auto addPose = [&](double time, const Pose& pose, Easing easing) {
		Rectangle& rectangle = *object().transform().rectangle();
		sequence.Insert(time, MoveAnchoredTo(rectangle, pose.position, RiseSeconds).SetEasing(easing));
		sequence.Insert(time, TurnTo(object(), pose.angles, RiseSeconds).SetEasing(easing));
		sequence.Insert(time, ScaleTo(object(), pose.scale, RiseSeconds).SetEasing(easing));
	};
	// From a rest at height 50 with scale 1, the top is at height 70, turned by 15 degrees, with
	// scale 1.2.
	const Pose top{restingPose->position + Vector2(0, JumpHeight), {0, 0, JumpAngle}, restingPose->scale * JumpScale};
	addPose(start, top, Easing::OutQuad);
	// The fall starts when the rise ends. The rise slows towards the top and the fall speeds up
	// from it.
	addPose(start + RiseSeconds, *restingPose, Easing::InQuad);
	sequence.Insert(start, SetEffectsView::Glow(*equipmentCard->frame, GlowSeconds));
}

} // namespace critters
