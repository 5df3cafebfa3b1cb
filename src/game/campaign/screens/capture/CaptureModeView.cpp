#include "game/campaign/screens/capture/CaptureModeView.h"

#include "game/battle/simulation/GameplaySimulator.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/rules/UIButtonStyle.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void CaptureModeView::List(Members& m) {
	m("root", root)("battleTimerRoot", battleTimerRoot)("captureOptionsRoot", captureOptionsRoot);
	m("timerText", timerText)("timerSliderFill", timerSliderFill);
	m("captureButton", captureButton)("skipButton", skipButton);
}

void CaptureModeView::OnCreated() { root->SetActive(false); }

void CaptureModeView::Setup(TimeSpan battleTimer) {
	if (!std::exchange(inCaptureMode, true)) {
		captureButton->clicked().Bind(this, [this] { onCapturePressed.Trigger(); });
		skipButton->clicked().Bind(this, [this] { onSkipPressed.Trigger(); });
	}
	HideOptions();
	battleTimerRoot->SetActive(battleTimer > TimeSpan());
	root->SetActive(true);
	SetBattleTimer(battleTimer);
}

void CaptureModeView::SetBattleTimer(TimeSpan time) {
	battling = true;
	secondsLeft = time.totalSeconds();
	ShowTimeLeft();
}

void CaptureModeView::SetCaptureTimer(TimeSpan time) {
	battleTimerRoot->SetActive(false);
	captureOptionsRoot->SetActive(true);
	battling = false;
	secondsLeft = captureSeconds = time.totalSeconds();
	timerSliderFill->SetFillAmount(1);
}

void CaptureModeView::HideOptions() { captureOptionsRoot->SetActive(false); }

void CaptureModeView::ExitCaptureMode() {
	root->SetActive(false);
	inCaptureMode = false;
	captureButton->RemoveAllListeners();
	skipButton->RemoveAllListeners();
}

void CaptureModeView::OnCharmAmountChanged(std::int64_t charms) {
	captureButton->SetButtonStyle(charms < 1 ? UIButtonStyle::Disabled : UIButtonStyle::Action);
}

void CaptureModeView::OnUpdate() {
	if (!inCaptureMode || secondsLeft <= 0) return;
	// Only the fight follows the game's speed.
	const double passed = battling ? GameplaySimulator::tickDeltaTime() : gameplay->captureTimeStep();
	secondsLeft = std::max(secondsLeft - passed, 0.0);
	ShowTimeLeft();
}

void CaptureModeView::ShowTimeLeft() {
	if (battling)
		timerText->SetText(Format(Culture::Player, "{0:0.0}", secondsLeft));
	else
		timerSliderFill->SetFillAmount(static_cast<float>(secondsLeft / captureSeconds));
}

} // namespace critters
