#include "game/ui/widgets/AspectRatioHelper.h"

#include "velmora/engine/picture/Screen.h"

namespace critters {

void AspectRatioHelper::List(Members& m) { m("canvasScaler", canvasScaler); }

void AspectRatioHelper::OnCreated() {
	// Compared as a product: the quotient of a screen with exactly the limit could be rounded below it.
	if (Screen::width() < MinAspectRatio * Screen::height()) canvasScaler->SetMatchWeight(0);
}

} // namespace critters
