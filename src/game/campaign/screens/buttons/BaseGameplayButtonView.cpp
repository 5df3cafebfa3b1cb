/*
 * Switches a button between its normal and its notification look. SwitchNotifyState drives the
 * tints, the badge, the shine and the looping icon animation together, and OnCreated calls it with
 * false to set the normal look first.
 */
#include "game/campaign/screens/buttons/BaseGameplayButtonView.h"

#include "game/ui/effects/ShinyMotionController.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/assets/Palette.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

namespace {

constexpr Vector3 PopStrength{0.35f, 0.35f, 0.35f};
constexpr double PopTime = 0.4;
constexpr int PopVibrato = 8;
constexpr float PopElasticity = 0.5f;
constexpr double PopPause = 5;

} // namespace

void BaseGameplayButtonView::List(Members& m) {
	m("icon", icon)("frame", frame)("inner", inner)("button", button);
	m.Optional("badge", badge).Optional("shinyMotionController", shinyMotionController);
}

void BaseGameplayButtonView::SwitchNotifyState(bool visible) {
	// Starts the animation only if none is active, so repeated notifications do not restart the
	// loop. The tints and the badge are still set again.
	if (!visible)
		StopCalling();
	else if (!popSequence.isActive())
		StartCalling();
	if (badge) badge->SetActive(visible);
	frame->SetTint(Palette::Get(visible ? "note" : "hud"));
	inner->SetTint(Palette::Get(visible ? "note-inner" : "hud-inner"));
}

void BaseGameplayButtonView::StartCalling() {
	if (shinyMotionController) shinyMotionController->StartShiny();
	// Loops without end: one round is a punch of 0.4 seconds and a pause of 5, so the icon pops
	// every 5.4 seconds.
	popSequence = Sequence()
					  .Append(Punch(icon->object(), Property::Scale, PopStrength, PopTime, PopVibrato, PopElasticity)
							  .SetEasing(Easing::InOutBounce))
					  .AppendPause(PopPause)
					  .SetLoops(-1);
}

void BaseGameplayButtonView::StopCalling() {
	if (shinyMotionController) shinyMotionController->StopShiny();
	// Also reached from OnCreated, when popSequence has not been assigned a sequence yet.
	popSequence.CompleteAndKill();
}

void BaseGameplayButtonView::SetVisible(bool visible) { object().SetActive(visible); }

Vector3 BaseGameplayButtonView::iconPosition() const { return icon->object().transform().worldPosition(); }

} // namespace critters
