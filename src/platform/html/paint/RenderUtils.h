#pragma once

#include "platform/html/drawing/RGraphics.h"

#include <optional>

namespace Velmora::Html {

// A clip that lasts as long as this object, so that a box that fails leaves the clip stack as it was.
class ClipScope {
public:
	// Without a rectangle it does nothing.
	ClipScope(RGraphics& graphics, std::optional<RRect> clip) : graphics(clip ? &graphics : nullptr) {
		if (clip) graphics.PushClip(*clip);
	}
	~ClipScope() {
		if (graphics) graphics->PopClip();
	}
	ClipScope(const ClipScope&) = delete;

private:
	RGraphics* const graphics;
};

// Likewise for anti-aliasing.
class AntiAliasScope {
public:
	AntiAliasScope(RGraphics& graphics, bool isWanted)
		: graphics(graphics), previousMode(isWanted ? graphics.SetAntiAliasSmoothingMode() : std::any()) {}
	~AntiAliasScope() { graphics.ReturnPreviousSmoothingMode(previousMode); }
	AntiAliasScope(const AntiAliasScope&) = delete;

private:
	RGraphics& graphics;
	const std::any previousMode;
};

namespace RenderUtils {

// Clockwise from the upper left.
std::unique_ptr<RGraphicsPath> GetRoundRect(RGraphics& graphics, RRect rectangle, CornerRadii radii);
// In the upper left corner of the image's place.
void DrawImageLoadingIcon(RGraphics& graphics, RAdapter& adapter, RRect place);
void DrawImageErrorIcon(RGraphics& graphics, RAdapter& adapter, RRect place);

} // namespace RenderUtils

} // namespace Velmora::Html
