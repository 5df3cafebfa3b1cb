#pragma once

#include "velmora/platform/html/drawing/DrawingTools.h"
#include "velmora/platform/html/drawing/RColor.h"
#include "velmora/platform/html/drawing/RControl.h"

#include <memory>
#include <span>
#include <vector>

namespace velmora::Html {

// A drawing surface with a stack of clip rectangles. Used to measure text during layout and to paint. Implementations
// must keep clipStack in sync with their own clipping.
class RGraphics {
public:
	RGraphics(RAdapter& adapter, RRect initialClip) : clipStack{initialClip}, adapter(adapter) {}
	virtual ~RGraphics() = default;

	RPen& GetPen(RColor color);
	RBrush& GetSolidBrush(RColor color);
	std::unique_ptr<RBrush> GetLinearGradientBrush(RRect rectangle, RColor from, RColor to, double angle);

	RRect GetClip() const { return clipStack.back(); }
	// Temporarily removes all clip rectangles except the initial one. Calls may be nested.
	void SuspendClipping();
	void ResumeClipping();

	virtual void PopClip() = 0;
	virtual void PushClip(RRect rectangle) = 0;
	virtual void PushClipExclude(RRect rectangle) = 0;
	// Returns the previous mode, to be restored by ReturnPreviousSmoothingMode. Empty when nothing changed.
	virtual std::any SetAntiAliasSmoothingMode() = 0;
	virtual void ReturnPreviousSmoothingMode(const std::any& previousMode) = 0;

	// Tiles a part of the image, starting at `origin`.
	virtual std::unique_ptr<RBrush> GetTextureBrush(const RImage& image, RRect source, RPoint origin) = 0;
	virtual std::unique_ptr<RGraphicsPath> GetGraphicsPath() = 0;

	virtual RSize MeasureString(std::string_view text, const RFont& font) = 0;
	virtual TextFit MeasureString(std::string_view text, const RFont& font, double maxWidth) = 0;

	virtual void DrawString(std::string_view text, const RFont& font, RColor color, RRect area, bool rightToLeft) = 0;
	virtual void DrawLine(RPen& pen, RPoint from, RPoint to) = 0;
	virtual void DrawRectangle(RPen& pen, RRect rectangle) = 0;
	virtual void DrawRectangle(RBrush& brush, RRect rectangle) = 0;
	virtual void DrawImage(const RImage& image, RRect destination, RRect source) = 0;
	virtual void DrawImage(const RImage& image, RRect destination) = 0;
	virtual void DrawPath(RPen& pen, RGraphicsPath& path) = 0;
	virtual void DrawPath(RBrush& brush, RGraphicsPath& path) = 0;
	virtual void DrawPolygon(RBrush& brush, std::span<const RPoint> points) = 0;

protected:
	std::vector<RRect> clipStack;

private:
	RAdapter& adapter;
	std::vector<std::vector<RRect>> suspendedClips;
};

} // namespace velmora::Html
