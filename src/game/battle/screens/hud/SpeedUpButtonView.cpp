#include "game/battle/screens/hud/SpeedUpButtonView.h"

#include "game/battle/simulation/GameplaySimulator.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Input.h"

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
