/*
 * Draws the auto capture toggle and reports what the player wants, without deciding it. A press
 * raises onToggle with the opposite of the current state, and the look changes only when the owner
 * calls SetState. The shake and the tooltip run as separate sequences, so neither interrupts the
 * other.
 */
#include "game/campaign/screens/capture/AutoCaptureButtonView.h"

#include "game/rules/UIButtonStyle.h"
#include "game/ui/wallet/WalletCell.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

constexpr double TooltipFadeTime = 0.2;
constexpr double TooltipHoldTime = 2;
constexpr double SwingTime = 0.14;
constexpr double SwingBackTime = 0.18;
constexpr Vector3 Swing{0, 0, 40};
constexpr Vector3 SwingBack{0, 0, -42};
constexpr double ShakePause = 4;

} // namespace

void AutoCaptureButtonView::List(Members& m) {
	UiButton::List(m);
	m("counter", counter)("tooltipText", tooltipText)("tooltipGroup", tooltipGroup)("rotationRoot", rotationRoot);
}

void AutoCaptureButtonView::OnCreated() {
	UiButton::OnCreated();
	clicked().Bind(this, [this] { onToggle.Trigger(!state); });
}

void AutoCaptureButtonView::OnDestroyed() {
	tooltipSequence.Kill();
	shakeSequence.Kill();
}

void AutoCaptureButtonView::SetState(bool on) {
	state = on;
	SetButtonStyle(on ? UIButtonStyle::Highlight : UIButtonStyle::Disabled);
	// Stops the old shake and straightens the icon first, as a shake cut off halfway would leave
	// it tilted.
	shakeSequence.Kill();
	rotationRoot->transform().SetAngles({});
	if (on) StartShaking();
}

void AutoCaptureButtonView::StartShaking() {
	// One round takes 0.14 + 0.18 seconds of swinging and 4 seconds of pause, 4.32 in all, and
	// repeats until SetState or OnDestroyed kills it.
	shakeSequence = Sequence()
						.Append(Shake(*rotationRoot, Property::Angles, Swing, SwingTime))
						.Append(
							Shake(*rotationRoot, Property::Angles, SwingBack, SwingBackTime).SetEasing(Easing::OutBack))
						.AppendPause(ShakePause)
						.SetLoops(-1);
}

void AutoCaptureButtonView::ToggleState() {
	// Reads the stored state, so a change has to reach SetState before this is called.
	ShowTooltip(Localizer::Localize(state ? "tooltip_enable_auto_capture" : "tooltip_disable_auto_capture"));
}

void AutoCaptureButtonView::ShowTooltip(std::string_view message) {
	tooltipText->SetText(message);
	// A new message replaces a running tooltip and gets its full 2.4 seconds: 0.2 to fade in, 2 to
	// hold and 0.2 to fade out.
	tooltipSequence.Kill();
	tooltipSequence = Sequence()
						  .Append(FadeTo(*tooltipGroup, 1, TooltipFadeTime).SetEasing(Easing::InOutSine))
						  .AppendPause(TooltipHoldTime)
						  .Append(FadeTo(*tooltipGroup, 0, TooltipFadeTime).SetEasing(Easing::InOutSine));
}

} // namespace critters
