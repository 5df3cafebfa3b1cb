/*
 * Turns the glyphs of a laid-out TextBlock into quads for a Painter, with their shapes taken from
 * distance fields in the glyph atlas. Each public Draw method is one pass over the block, and what
 * a later pass draws lies over the earlier ones, so the caller's order matters. Shadow, outline
 * and glyphs all go through DrawGlyph and differ only in offset, reach, kind and corner colours.
 * The atlas entry found for a glyph is stored in the block itself, so later passes reuse it.
 */
#include "velmora/engine/text/TextPainter.h"

#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/text/GlyphAtlas.h"
#include "velmora/engine/text/IconSheet.h"
#include "velmora/engine/text/Label.h"

#include <algorithm>
#include <cmath>

namespace velmora {

namespace {

// How far a distance field extends beyond the glyph's edge, in ems.
constexpr float FieldReach = static_cast<float>(GlyphAtlas::Reach) / GlyphAtlas::Size;

// What a field's outermost pixels may still hold.
constexpr float FieldRest = 0.5f / (2 * GlyphAtlas::Reach);

constexpr float BoldReach = 0.025f;
constexpr float Slant = 0.2f;

PaintLook Read(const Glyph& atlasGlyph) {
	// Atlas positions are passed in 64ths of a pixel. Pixel 1023 gives 65472, but 1024 would give
	// 65536 and wrap to 0 in 16 bits, hence the limit.
	const auto steps = [](int pixel) { return static_cast<std::uint16_t>(std::min(pixel * 64, 65535)); };
	return {steps(atlasGlyph.left), steps(atlasGlyph.top), steps(atlasGlyph.left + atlasGlyph.fieldWidth),
		steps(atlasGlyph.top + atlasGlyph.fieldHeight), atlasGlyph.layer, 0, 0, 0};
}

// A glyph's quad is larger than the glyph, so the gradient is extrapolated to the quad's corners.
Color Beyond(const Color& near, const Color& far) {
	constexpr float capital = 0.7f;
	constexpr float share = FieldReach / capital;
	// Continues the change from the far to the near colour past the near end: with 0.2 far, 0.6
	// near and a share of 0.5 it would give 0.8. Alpha is not extended.
	const auto extend = [](float from, float to) { return to + (to - from) * share; };
	return {extend(far.red, near.red), extend(far.green, near.green), extend(far.blue, near.blue), near.alpha};
}

} // namespace

// The pixel density is read once, here, and the sharpness derives from it, so a painter fits only
// the plane and screen it was made for. The block and the painter must outlive it.
TextPainter::TextPainter(Painter& painter, const ProjectedPlane& plane, TextBlock& block)
	: painter(painter), plane(plane), block(block), pixelsPerUnit(plane.Scale() * Screen::pixelsPerUnit()) {}

void TextPainter::DrawMarks() {
	// Marks come only from tags. A text with just the label's own style has none.
	if (block.text().styles.size() == 1) return;
	for (const TextLine& line : block.lines()) {
		for (std::uint32_t i = line.first; i < line.end; ++i) {
			const TextGlyph& glyph = block.glyphs()[i];
			const auto& mark = block.StyleOf(glyph).mark;
			if (!mark || isHidden(glyph)) continue;
			const float width = glyph.advance * glyph.size * block.scale();
			painter.DrawRectangle(plane, {glyph.left, line.top - line.height, width, line.height},
				mark->WithAlpha(mark->alpha * color.alpha));
		}
	}
}

void TextPainter::DrawShadow(float reach, Vector2 offset, const Color& shadowColor) {
	// The shadow fades faster than translucent text, which it would darken.
	const float alpha = color.alpha * painter.state.alpha;
	// With the text's alpha at 0.5 and the painter's at 1, the shadow keeps 0.5 * 0.5 * 0.5 =
	// 0.125 of its own alpha.
	const std::uint32_t packed = painter.Packed(shadowColor.WithAlpha(shadowColor.alpha * color.alpha * alpha * alpha));
	for (TextGlyph& glyph : block.glyphs())
		DrawGlyph(glyph, {offset, reach, PaintKind::Glyph}, {packed, packed, packed, packed});
}

void TextPainter::DrawOutline(float reach, const Color& outlineColor) {
	// Through translucent glyphs, the outline beneath them would show. Only then is the extra flag
	// set.
	const bool isSeenThrough = color.alpha * painter.state.alpha < 1;
	const auto kind = static_cast<std::uint8_t>(PaintKind::Glyph | (isSeenThrough ? PaintKind::Ring : 0));
	const std::uint32_t packed = painter.Packed(outlineColor.WithAlpha(outlineColor.alpha * color.alpha));
	for (TextGlyph& glyph : block.glyphs()) DrawGlyph(glyph, {{}, reach, kind}, {packed, packed, packed, packed});
}

void TextPainter::DrawGlyphs() {
	// Tags and gradients bring their own alpha, which still has to fade with the text's.
	const auto pack = [this](
						  const Color& wanted) { return painter.Packed(wanted.WithAlpha(wanted.alpha * color.alpha)); };
	const std::uint32_t own = painter.Packed(color);
	std::uint32_t corners[4] = {own, own, own, own};
	if (gradient) {
		// The corners run from the lower left counterclockwise. Each is extended along its own
		// side, away from the corner above or below it.
		corners[0] = pack(Beyond(gradient->lowerLeft, gradient->upperLeft));
		corners[1] = pack(Beyond(gradient->lowerRight, gradient->upperRight));
		corners[2] = pack(Beyond(gradient->upperRight, gradient->lowerRight));
		corners[3] = pack(Beyond(gradient->upperLeft, gradient->lowerLeft));
	}
	for (TextGlyph& glyph : block.glyphs()) {
		if (block.CharacterOf(glyph).isIcon) {
			DrawIcon(glyph);
		} else if (const auto& tagged = block.StyleOf(glyph).color) {
			// A tagged colour replaces the gradient on its glyphs.
			const std::uint32_t packed = pack(*tagged);
			DrawGlyph(glyph, {{}, 0, PaintKind::Glyph}, {packed, packed, packed, packed});
		} else {
			DrawGlyph(glyph, {{}, 0, PaintKind::Glyph}, corners);
		}
	}
}

void TextPainter::DrawIcon(const TextGlyph& glyph) {
	const Sprite& icon = IconSheet::Find(icons, block.CharacterOf(glyph).code);
	if (!icon || isHidden(glyph)) return;
	const float size = glyph.size * block.scale();
	const float height = size * TextBlock::IconHeight;
	const float width = height * icon.width() / icon.height();
	// Icons are centred on half the capital height. At size 40 with capitals of 0.7 the middle is
	// 14 above the baseline, and the icon of height 50 reaches from -11 to 39.
	const float middle = glyph.baseline + size * block.capitalHeight() / 2;
	painter.DrawSprite(plane, icon, {glyph.left + glyph.x * size, middle - height / 2, width, height},
		Color::White.WithAlpha(color.alpha));
}

void TextPainter::DrawGlyph(TextGlyph& glyph, const Pass& pass, const std::uint32_t (&colors)[4]) {
	// Icons have no face, so they get neither shadow nor outline.
	if (!glyph.face || isHidden(glyph)) return;
	if (!glyph.atlasGlyph) glyph.atlasGlyph = &GlyphAtlas::Get(*glyph.face, glyph.number);
	const Glyph& atlasGlyph = *glyph.atlasGlyph;
	if (atlasGlyph.fieldWidth == 0) return;
	const TextStyle& style = block.StyleOf(glyph);
	const float size = glyph.size * block.scale();

	// Bold widens whatever the pass asks for, so an outline stays outside a bold glyph too. The
	// label's flag and the tag do not add up.
	const float reach = pass.reach + (isBold || style.bold ? BoldReach : 0);
	PaintLook look = Read(atlasGlyph);
	look.kind = static_cast<std::uint8_t>(pass.kind | atlasGlyph.channel);
	// This call also brings the member sharpness up to date for the size, so it must come before
	// sharpness is copied.
	look.edge = EdgeFor(size, reach);
	look.sharpness = sharpness;

	const float left = glyph.left + (glyph.x + atlasGlyph.x + pass.offset.x) * size;
	const float bottom = glyph.baseline + (glyph.y + atlasGlyph.y + pass.offset.y) * size;
	const float lean = style.italic ? Slant : 0;
	// The slant pivots on the baseline: a quad that begins 0.25 ems below it at size 40 starts 0.2
	// * 0.25 * 40 = 2 units further left.
	const Vector3 corner = plane.At(left + lean * atlasGlyph.y * size, bottom);
	const Vector3 right = plane.x * (atlasGlyph.width * size);
	const Vector3 up = (plane.y + plane.x * lean) * (atlasGlyph.height * size);
	painter.Add(corner, right, up, look, colors);
}

// The field's values change by 1 over twice its reach. An edge beyond its end would fill the whole quad.
std::uint8_t TextPainter::EdgeFor(float size, float reach) {
	if (size != measuredSize) {
		measuredSize = size;
		// The number of pixels over which the field goes from 0 to 1. Being at least 1, its
		// logarithm below is never negative: a steepness of 8 is stored as 3 * 32 = 96.
		steepness = std::max(1.0f, 2 * FieldReach * size * pixelsPerUnit);
		sharpness = static_cast<std::uint8_t>(std::min(std::log2(steepness) * 32 + 0.5f, 255.0f));
	}
	// The glyph's own edge lies at 0.5, and a greater reach lowers the threshold: half of
	// FieldReach gives 0.25, stored as 64, unless the lower limit is higher.
	return static_cast<std::uint8_t>(
		std::max(0.5f - reach / (2 * FieldReach), 0.5f / steepness + FieldRest) * 255 + 0.5f);
}

} // namespace velmora
