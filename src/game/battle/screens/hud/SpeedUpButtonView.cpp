#include "game/battle/screens/hud/SpeedUpButtonView.h"

#include "base/records/Members.h"
#include "base/text/Format.h"
#include "engine/scene/ReferenceDescriptor.h"
#include "engine/text/Label.h"
#include "engine/ui/Input.h"
#include "game/battle/simulation/GameplaySimulator.h"

namespace critters {

void SpeedUpButtonView::List(Members& m) {
	UiButton::List(m);
	m("timeScaleText", timeScaleText);
}

void SpeedUpButtonView::SetTimeScale(std::int32_t timeScale) { timeScaleText->SetText(Format("{0}x", timeScale)); }

void SpeedUpButtonView::OnUpdate() {
	// The button would resume a paused battle.
	if (GameplaySimulator::speed() < 1) return;
	if (Input::Current().WentDown(Key::S)) Invoke();
	if (Input::Current().WentUp(Key::S)) Invoke();
}

} // namespace critters
