/*
 * Searches a laid-out box tree depth first for the box, link, line or word at a point, keeping no
 * state between calls. Children are tried in document order. The first match ends the search for
 * boxes, links and words, while the line search lets matches in later children replace earlier
 * ones.
 */
#include "velmora/platform/html/interaction/HitTest.h"

namespace velmora::Html {

namespace {

// A box also counts as hit through its descendants, even where its own rectangles miss the point.
bool IsInBox(const CssBox& box, RPoint location) {
	return std::ranges::any_of(box.layout().rectangles, [&](const RRect& area) { return area.Contains(location); }) ||
		std::ranges::any_of(box.boxes(), [&](const auto& child) { return IsInBox(*child, location); });
}

// Inline boxes have no bounds, so an empty rectangle excludes nothing.
bool RulesOut(RRect rectangle, RPoint location) { return !rectangle.isEmpty() && !rectangle.Contains(location); }

} // namespace

const CssBox* HitTest::GetCssBox(const CssBox& box, RPoint location) {
	if (!box.isVisible() || RulesOut(box.bounds(), location)) return nullptr;
	for (const auto& child : box.boxes()) {
		if (!child->firstRectangle().Contains(location)) continue;
		const CssBox* deeper = GetCssBox(*child, location);
		return deeper ? deeper : child.get();
	}
	return nullptr;
}

const CssBox* HitTest::GetLinkBox(const CssBox& box, RPoint location) {
	// Tested before the bounds can end the search; an outer link wins over one nested in it.
	if (box.isClickable() && box.isVisible() && IsInBox(box, location)) return &box;
	if (RulesOut(box.clientRectangle(), location)) return nullptr;
	for (const auto& child : box.boxes()) {
		if (const CssBox* link = GetLinkBox(*child, location)) return link;
	}
	return nullptr;
}

const CssLineBox* HitTest::GetCssLineBox(const CssBox& box, RPoint location) {
	const CssLineBox* candidate = nullptr;
	// Cells of a row lie side by side at similar heights, so without this check a neighbouring
	// cell's line could win.
	if (!box.IsElement("td") || box.bounds().Contains(location)) {
		for (const auto& line : box.layout().lineBoxes) {
			for (const auto& [inlineBox, area] : line->rectangles) {
				// Lines at 0, 20 and 40 with the point at 25 give the second: 40 is past the point
				// and ends the search of this box.
				if (area.rectangle.y > location.y) return candidate;
				candidate = line.get();
			}
		}
	}
	for (const auto& child : box.boxes()) {
		if (const CssLineBox* line = GetCssLineBox(*child, location)) candidate = line;
	}
	return candidate;
}

CssRect* HitTest::GetCssBoxWord(const CssBox& box, RPoint location) {
	if (!box.isVisible()) return nullptr;
	for (const auto& line : box.layout().lineBoxes) {
		if (CssRect* word = GetCssBoxWord(*line, location)) return word;
	}
	if (RulesOut(box.clientRectangle(), location)) return nullptr;
	for (const auto& child : box.boxes()) {
		if (CssRect* word = GetCssBoxWord(*child, location)) return word;
	}
	return nullptr;
}

CssRect* HitTest::GetCssBoxWord(const CssLineBox& line, RPoint location) {
	for (CssRect* word : line.words()) {
		RRect area = word->rectangle;
		area.width += word->ownerBox->actualWordSpacing();
		if (area.Contains(location)) return word;
	}
	return nullptr;
}

} // namespace velmora::Html
