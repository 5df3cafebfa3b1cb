#pragma once

#include "velmora/platform/html/drawing/RGraphics.h"

#include <optional>

namespace velmora::Html {

// RAII: pushes a clip rectangle and removes it at the end of the scope, even after an exception.
class ClipScope {
public:
	// Does nothing without a rectangle.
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

// RAII: enables anti-aliasing for the scope.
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

// A path in clockwise direction from the upper left corner.
std::unique_ptr<RGraphicsPath> GetRoundRect(RGraphics& graphics, RRect rectangle, CornerRadii radii);
// Drawn in the upper left corner of the image's area.
void DrawImageLoadingIcon(RGraphics& graphics, RAdapter& adapter, RRect area);
void DrawImageErrorIcon(RGraphics& graphics, RAdapter& adapter, RRect area);

} // namespace RenderUtils

} // namespace velmora::Html
