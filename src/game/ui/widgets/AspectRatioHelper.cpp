#include "game/ui/widgets/AspectRatioHelper.h"

#include "engine/picture/Screen.h"

void AspectRatioHelper::List(Members& m) { m("canvasScaler", canvasScaler); }

void AspectRatioHelper::OnCreated() {
	// Divided, the exact limit would come out below itself.
	if (Screen::width() < MinAspectRatio * Screen::height()) canvasScaler->SetMatchWeight(0);
}
