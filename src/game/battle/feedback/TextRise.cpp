#include "game/battle/feedback/TextRise.h"

#include "game/battle/simulation/GameplayStatic.h"
#include "velmora/engine/picture/Screen.h"

#include <algorithm>

namespace critters {

namespace {

// In screen units: the stage label and the boss's bar, plus the height of a large number below them.
constexpr float TopMargin = 450;
// In world units. A text has to move a little, or the next one would cover it.
constexpr float MinRise = 0.2f;

} // namespace

float ClampTextRise(const Vector3& start, float wantedRise) {
	const Ref<Camera>& camera = GameplayStatic::mainCameraInstance;
	if (!camera) return wantedRise;
	const float from = camera->ToScreen(start).y;
	const float to = camera->ToScreen(start + Vector3{0, wantedRise}).y;
	const float ceiling = Screen::height() - TopMargin;
	if (to <= ceiling || to <= from) return wantedRise;
	return std::max(wantedRise * (ceiling - from) / (to - from), MinRise);
}

} // namespace critters
