/*
 * Animates the boss button in and out and sorts its presses into two signals. The hidden flag
 * makes repeated Show and Hide calls harmless, while blocked picks the signal. DisableButton and
 * EnableButton change blocked and the look, but not the visibility.
 */
#include "game/campaign/screens/boss/BossButtonView.h"

#include "game/ui/effects/ShinyMotionController.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

namespace {

constexpr double ShowDelay = 0.2;
constexpr double ShowTime = 0.8;
constexpr double HideTime = 0.4;
constexpr float DimmedAlpha = 0.5f;

} // namespace

void BossButtonView::List(Members& m) {
	m("button", button)("canvasGroup", canvasGroup)("shinyMotionController", shinyMotionController);
}

void BossButtonView::OnCreated() {
	button->clicked().Bind(this, [this] { (blocked ? onBlockedButtonPressed : onButtonPressed).Trigger(); });
	object().transform().SetScale(0);
	object().SetActive(false);
}

void BossButtonView::Show() {
	// A repeated Show returns here, so it neither restarts the animation nor unblocks a button
	// that DisableButton has blocked.
	if (!std::exchange(hidden, false)) return;
	scaleTween.Kill();
	button->SetInteractable(true);
	blocked = false;
	object().SetActive(true);
	scaleTween = ScaleTo(object(), 1, ShowTime).SetEasing(Easing::OutBack).SetDelay(ShowDelay);
}

void BossButtonView::Hide() {
	if (std::exchange(hidden, true)) return;
	scaleTween.Kill();
	// The object stays active while it shrinks for 0.4 seconds. Blocking it now keeps a press in
	// that time from starting a fight.
	blocked = true;
	scaleTween = ScaleTo(object(), 0, HideTime).SetEasing(Easing::InBack);
	scaleTween.WhenCompleted([this] { object().SetActive(false); });
}

void BossButtonView::DisableButton() {
	canvasGroup->SetAlpha(DimmedAlpha);
	blocked = true;
	shinyMotionController->StopShiny();
}

void BossButtonView::EnableButton() {
	canvasGroup->SetAlpha(1);
	blocked = false;
	shinyMotionController->StartShiny();
}

} // namespace critters
