/*
 * Paints a box tree recursively onto a graphics surface. Each box passes through Paint, which
 * skips hidden or clipped boxes and runs PaintImp under an error guard. PaintImp hands replaced
 * content and rules to their own methods and paints other boxes in layers, ending with the
 * children, which go through Paint again. Layout coordinates are shifted by the container's paint
 * offset before they are drawn or tested against the clip. The clip stack of the graphics object
 * is shared by the whole recursion, so each push or suspension is tied to a scope that undoes it,
 * even when a box throws.
 */
#include "velmora/platform/html/paint/BoxPainter.h"

#include "velmora/base/ScopeExit.h"
#include "velmora/platform/html/HtmlContainerInt.h"
#include "velmora/platform/html/boxes/SpecialBoxes.h"
#include "velmora/platform/html/interaction/SelectionHandler.h"
#include "velmora/platform/html/layout/CssLineBox.h"
#include "velmora/platform/html/loading/BoxImages.h"
#include "velmora/platform/html/paint/BackgroundImageDrawHandler.h"
#include "velmora/platform/html/paint/BordersDrawHandler.h"
#include "velmora/platform/html/paint/RenderUtils.h"
#include "velmora/platform/html/paint/ReplacedContent.h"

namespace velmora::Html {

namespace {

constexpr RColor DefaultSelectionBackcolor{0xA93399FF};
// The maximum opacity of the selection over an image, so that the image stays visible.
constexpr int MostSelectionAlphaOverImages = 180;
// Glyphs may extend to the left of their box.
constexpr double LeftOverhang = 2;

// Only the left edge moves: the width grows by the same amount, so the right edge stays in place.
RRect WithOverhang(RRect area) { return {area.x - LeftOverhang, area.y, area.width + LeftOverhang, area.height}; }

bool IsHiddenEmptyCell(const CssBox& box) {
	return box.display() == "table-cell" && box[CssProperty::EmptyCells] == "hide" && box.isSpaceOrEmpty();
}

double LineHeightAt(const CssRect& word) { return word.line ? word.line->lineHeight() : word.rectangle.height; }

// The highlight includes the spaces between selected words.
RRect HighlightOf(const CssRect& word, const SelectedSpan& span, RRect area) {
	// Left and right are relative to the word. A fully selected word at x = 100, 40 wide, that
	// covers a space of 4 on both sides gets left = -4 and right = 44, so its highlight starts at
	// 96 and is 48 wide. A selection that starts or ends inside the word replaces the space on
	// that side.
	const bool coversSpaceBefore = word.hasSpaceBefore && word.indexInLine > 0;
	const bool coversSpaceAfter = word.hasSpaceAfter && word.line && !word.line->IsLastSelectedWord(word);
	const double space = word.ownerBox->actualWordSpacing();
	const double left = span.start ? span.start->width : coversSpaceBefore ? -space : 0;
	const double right = span.end ? span.end->width : area.width + (coversSpaceAfter ? space : 0);
	return {area.x + left, area.y, right - left, LineHeightAt(word)};
}

} // namespace

// A box skipped here takes its descendants with it, because they are reached only through
// PaintImp.
void BoxPainter::Paint(CssBox& box) {
	if (box.display() == "none" || !box.isVisible()) return;
	container.Guard(HtmlRenderErrorType::Paint, "Exception in box paint", [&] {
		// Clips of the ancestors being painted must not cut a fixed box, so they are suspended
		// before the visibility test. The scope exit resumes them even after an exception;
		// otherwise the following boxes would be painted unclipped.
		const bool escapesClips = box.position() == "fixed";
		if (escapesClips) graphics.SuspendClipping();
		const ScopeExit resume([&] {
			if (escapesClips) graphics.ResumeClipping();
		});
		// A box without rectangles is not tested here: PaintImp falls back to its bounds, and its
		// children are still visited if those lie outside the clip.
		if (box.layout().rectangles.empty() || IsInClip(ContainingArea(box))) PaintImp(box);
	});
}

void BoxPainter::PaintImp(CssBox& box) {
	// Replaced boxes and rules return early, so the steps below never paint their words,
	// decoration or children.
	if (auto* replaced = dynamic_cast<CssReplacedBox*>(&box)) return PaintReplaced(*replaced);
	if (dynamic_cast<CssBoxHr*>(&box)) return PaintRule(box);
	if (IsHiddenEmptyCell(box)) return;

	const RPoint offset = container.PaintOffsetOf(box);
	const std::vector<RRect> areas = box.layout().rectangles.empty() ? std::vector{box.bounds()}
																	 : box.layout().rectangles;
	const auto paintAreas = [&](auto paint) {
		// The loop must run by reference: the first and last area are recognised by their address
		// in the vector, which a copy would never match. A single area is both first and last.
		for (const RRect& area : areas) {
			if (IsInClip(area.Offset(offset)))
				(this->*paint)(box, area.Offset(offset), &area == &areas.front(), &area == &areas.back());
		}
	};
	{
		// The block ends this clip before the list marker is painted, so the marker is not cut by
		// it.
		const ClipScope clip(graphics, OverflowClipOf(box));
		paintAreas(&BoxPainter::PaintFrame);
		PaintWords(box, offset);
		paintAreas(&BoxPainter::PaintDecoration);
		PaintChildren(box);
	}
	if (box.layout().listItemBox) Paint(*box.layout().listItemBox);
}

void BoxPainter::PaintChildren(const CssBox& box) {
	std::vector<CssBox*> children;
	for (const auto& child : box.boxes()) children.push_back(child.get());
	const auto layerOf = [](const CssBox* child) {
		return child->position() == "absolute" ? 1 : child->position() == "fixed" ? 2 : 0;
	};
	// The sort is stable, so boxes of one layer keep their order and later ones cover earlier
	// ones. In-flow A, absolute B and in-flow C are painted as A, C, B.
	std::ranges::stable_sort(children, {}, layerOf);
	for (CssBox* child : children) Paint(*child);
}

void BoxPainter::PaintFrame(const CssBox& box, RRect area, bool isFirst, bool isLast) {
	PaintBackground(box, area, isFirst);
	BordersDrawHandler(graphics, box, area, isFirst, isLast).DrawBoxBorders(!container.avoidGeometryAntialias);
}

void BoxPainter::PaintBackground(const CssBox& box, RRect area, bool isFirst) {
	if (area.isEmpty()) return;
	const auto fill = [&](RBrush& brush) {
		const CornerRadii radii = box.actualCorners();
		// Square backgrounds move up to whole coordinates and keep their size, so x = 10.2 becomes
		// 11. Rounded ones keep their exact position.
		if (!radii.isRounded())
			return graphics.DrawRectangle(brush, {std::ceil(area.x), std::ceil(area.y), area.width, area.height});
		const AntiAliasScope antialias(graphics, !container.avoidGeometryAntialias);
		graphics.DrawPath(brush, *RenderUtils::GetRoundRect(graphics, area, radii));
	};
	const RColor color = box.actualColor(CssProperty::BackgroundColor);
	// A gradient replaces the plain fill. It is drawn even if the background colour, where it
	// starts, is transparent.
	if (box[CssProperty::BackgroundGradient] != "none") {
		const RColor to = box.actualColor(CssProperty::BackgroundGradient);
		fill(*graphics.GetLinearGradientBrush(area, color, to, box.actualBackgroundGradientAngle()));
	} else if (color.isVisible()) {
		fill(graphics.GetSolidBrush(color));
	}
	if (isFirst && box.layout().background.image) DrawBackgroundImage(graphics, box, area);
}

void BoxPainter::PaintWords(const CssBox& box, RPoint offset) {
	if (box[CssProperty::Width].empty()) return;
	for (const CssRect& word : box.words()) {
		const RRect area = word.rectangle.Offset(offset);
		if (word.isLineBreak() || RRect::Intersect(graphics.GetClip(), area) == RRect::Empty) continue;
		if (word.isSelected())
			PaintSelectedWord(word, area);
		else
			graphics.DrawString(word.text, box.actualFont(), box.actualColor(), area, box.isRightToLeft());
	}
}

void BoxPainter::PaintSelectedWord(const CssRect& word, RRect area) {
	const CssBox& box = *word.ownerBox;
	const auto draw = [&](RColor color) {
		graphics.DrawString(word.text, box.actualFont(), color, area, box.isRightToLeft());
	};
	const SelectedSpan span = word.selection->SpanOf(word);
	const RRect highlight = HighlightOf(word, span, area);
	// The highlight is drawn first, so that the text ends up on top of it.
	graphics.DrawRectangle(GetSelectionBackBrush(false), highlight);

	const RColor selected = container.selectionForeColor;
	if (selected.isEmpty()) return draw(box.actualColor());
	// A start at width 0 includes the beginning of the word and so does not make the selection
	// partial.
	const bool isPartial = (span.start && span.start->width > 0) || span.end;
	if (isPartial) {
		// A partly selected word is drawn twice with complementary clips: first all but the
		// highlight in the normal colour, then only the highlight in the selection colour. The
		// exclusion is popped at the end of this block, before the second clip is pushed; with
		// both active, no text would remain visible.
		graphics.PushClipExclude(highlight);
		const ScopeExit popClip([&] { graphics.PopClip(); });
		draw(box.actualColor());
	}
	const ClipScope clip(graphics, isPartial ? std::optional(highlight) : std::nullopt);
	draw(selected);
}

void BoxPainter::PaintDecoration(const CssBox& box, RRect area, bool isFirst, bool isLast) {
	const std::string_view decoration = box[CssProperty::TextDecoration];
	double y = area.y;
	if (decoration == "underline")
		y = std::nearbyint(y + box.actualFont().underlineOffset());
	else if (decoration == "line-through")
		y += area.height / 2;
	else if (decoration != "overline")
		return;
	y -= box.actualPadding(Border::Bottom) - box.actualBorderWidth(Border::Bottom);

	RPen& pen = graphics.GetPen(box.actualColor());
	// Width and dash style are set here so that the line does not depend on the state the returned
	// pen already has.
	pen.SetWidth(1);
	pen.SetDashStyle(RDashStyle::Solid);
	// The insets are left out only at the outer ends of the box. Rectangles in between are
	// decorated from edge to edge.
	graphics.DrawLine(pen, {area.x + (isFirst ? box.inset(Border::Left) : 0), y},
		{area.right() - (isLast ? box.inset(Border::Right) : 0), y});
}

void BoxPainter::PaintRule(const CssBox& rule) {
	const RRect area = rule.bounds().Offset(container.PaintOffsetOf(rule));
	const RColor background = rule.actualColor(CssProperty::BackgroundColor);
	// The height decides how much is drawn: up to 1 only the top side, above 1 all four sides, and
	// above 2 also the background beneath them.
	if (area.height > 2 && background.isVisible()) graphics.DrawRectangle(graphics.GetSolidBrush(background), area);
	BordersDrawHandler borders(graphics, rule, area);
	for (const Border side : {Border::Top, Border::Left, Border::Right, Border::Bottom}) {
		if (side == Border::Top || area.height > 1)
			borders.DrawBorder(side, rule.actualColor(OfSide(CssProperty::BorderTopColor, side)));
	}
}

void BoxPainter::PaintReplaced(CssReplacedBox& box) {
	BoxImages::RequestContent(box, container);
	const RPoint offset = container.PaintOffsetOf(box);
	const ClipScope clip(graphics, OverflowClipOf(box));
	if (!box.layout().rectangles.empty()) PaintFrame(box, box.layout().rectangles.front().Offset(offset), true, true);

	const CssRect& word = box.imageWord();
	const RRect outer = word.rectangle.Offset(offset);
	// The content starts below the top inset, on whole coordinates. With y = 10.6, a top inset of
	// 2, vertical insets of 4 and a height of 50, the area starts at 12 and is 46 high.
	const RRect area{std::floor(outer.x), std::floor(outer.y + box.inset(Border::Top)), outer.width,
		outer.height - box.verticalInsets()};
	ReplacedContent::DrawImage(graphics, container.adapter(), box, area);
	// The highlight tints the image but stays beneath the video overlay. It is based on the outer
	// rectangle and the line height, not on the content area.
	if (box.content.image && word.isSelected()) {
		graphics.DrawRectangle(
			GetSelectionBackBrush(true), {outer.x, outer.y, outer.width + LeftOverhang, LineHeightAt(word)});
	}
	ReplacedContent::DrawVideoOverlay(graphics, container.adapter(), box, area);
}

bool BoxPainter::IsInClip(RRect area) const {
	return RRect::Intersect(graphics.GetClip(), WithOverhang(area)) != RRect::Empty;
}

RRect BoxPainter::ContainingArea(const CssBox& box) const {
	return box.containingBlock().clientRectangle().Offset(container.PaintOffsetOf(box));
}

// If any containing block hides its overflow, the box is clipped to the nearest such block.
std::optional<RRect> BoxPainter::OverflowClipOf(const CssBox& box) const {
	// A block is tested for hidden overflow before its parent is looked up, so the topmost block
	// counts too.
	const CssBox* block = &box.containingBlock();
	for (; (*block)[CssProperty::Overflow] != "hidden"; block = &block->containingBlock()) {
		if (!block->parentBox()) return std::nullopt;
	}
	// Intersecting with the current clip means that a nested box can narrow the visible area but
	// never widen it.
	return RRect::Intersect(WithOverhang(ContainingArea(box)), graphics.GetClip());
}

RBrush& BoxPainter::GetSelectionBackBrush(bool forceAlpha) {
	const RColor color = container.selectionBackColor.isEmpty() ? DefaultSelectionBackcolor
																: container.selectionBackColor;
	// Over images, an opaque colour with alpha 255 is reduced to 180, while an alpha of 100 stays
	// as it is.
	const int alpha = forceAlpha ? std::min(color.a(), MostSelectionAlphaOverImages) : color.a();
	return graphics.GetSolidBrush(RColor::FromArgb(alpha, color.r(), color.g(), color.b()));
}

} // namespace velmora::Html
