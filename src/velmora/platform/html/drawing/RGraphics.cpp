/*
 * Fetches pens and brushes from the adapter, and sets clip rectangles aside on a stack so that
 * nested suspensions resume in reverse order.
 */
#include "velmora/platform/html/drawing/RGraphics.h"

#include "velmora/platform/html/drawing/RAdapter.h"

namespace velmora::Html {

RPen& RGraphics::GetPen(RColor color) { return adapter.GetPen(color); }

RBrush& RGraphics::GetSolidBrush(RColor color) { return adapter.GetSolidBrush(color); }

std::unique_ptr<RBrush> RGraphics::GetLinearGradientBrush(RRect rectangle, RColor from, RColor to, double angle) {
	return adapter.GetLinearGradientBrush(rectangle, from, to, angle);
}

void RGraphics::SuspendClipping() {
	// Copied before popping, because PopClip shrinks clipStack. Index 0 is the initial clip, which
	// stays.
	suspendedClips.emplace_back(clipStack.begin() + 1, clipStack.end());
	for (std::size_t count = suspendedClips.back().size(); count > 0; --count) PopClip();
}

void RGraphics::ResumeClipping() {
	if (suspendedClips.empty()) return;
	for (const RRect& clip : suspendedClips.back()) PushClip(clip);
	suspendedClips.pop_back();
}

} // namespace velmora::Html
