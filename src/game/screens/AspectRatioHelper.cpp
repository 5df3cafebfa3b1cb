/*
 * Sets the canvas scaler's match weight to zero on screens below the minimum aspect ratio.
 */
#include "game/screens/AspectRatioHelper.h"

#include "engine/picture/Screen.h"

void AspectRatioHelper::List(Members& m) { m("canvasScaler", canvasScaler); }

void AspectRatioHelper::OnCreated() {
	if (Screen::width() / Screen::height() < MinAspectRatio) canvasScaler->SetMatchWeight(0);
}
