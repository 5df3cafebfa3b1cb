/*
 * Holds a text's settings and lays out its TextBlock only when a result is needed. Setters that
 * affect shaping or wrapping clear isRead and invalidate the rectangle's measure, while the
 * placement clears only isLaid. Colours, outline, shadow and bold clear neither, since Draw hands
 * them over each time. Preferred sizes use block(), which has the text read; drawing, hit tests,
 * carets and line counts use laidBlock(), which also fits the lines to the current rectangle.
 */
#include "velmora/engine/text/Label.h"

#include "velmora/engine/scene/Object.h"
#include "velmora/engine/text/TextBlock.h"
#include "velmora/engine/text/TextPainter.h"
#include "velmora/engine/ui/Rectangle.h"

#include <algorithm>

namespace velmora {

void CornerColors::List(Members& m) {
	m("upperLeft", upperLeft)("upperRight", upperRight)("lowerLeft", lowerLeft)("lowerRight", lowerRight);
}

Label::Label() = default;

Label::~Label() = default;

void Label::List(Members& m) {
	Graphic::List(m);
	m("text", text_)("tags", hasTags_)("font", font_)("size", size_)("bold", bold_)("placement", placement_)(
		"wraps", wraps_);
	m("smallestSize", smallestSize_)("icons", icons_)("rightToLeft", rightToLeft_)(
		"visibleCharacters", visibleCharacters_);
	m("outline", outline_)("outlineColor", outlineColor_)("shadow", shadow_)("shadowColor", shadowColor_);
	m("hasGradient", hasGradient_)("gradient", gradient_);
}

// List gives access to the fields without the setters, so what depends on them is reset here.
void Label::OnCreated() { Changed(); }

// Content.

void Label::Changed() {
	isRead = false;
	if (Rectangle* rectangle = object().transform().rectangle()) rectangle->InvalidateMeasure();
}

template<class T>
void Label::Change(T& field, const T& value) {
	if (field == value) return;
	field = value;
	Changed();
}

void Label::SetText(std::string_view text) {
	if (text_ == text) return;
	text_ = text;
	Changed();
}

void Label::SetFont(std::string_view font) {
	if (font_ == font) return;
	font_ = font;
	Changed();
}

void Label::SetIcons(std::string_view sheet) {
	if (icons_ == sheet) return;
	icons_ = sheet;
	Changed();
}

void Label::SetHasTags(bool has) { Change(hasTags_, has); }

void Label::SetSize(float size) { Change(size_, size); }

void Label::SetWraps(bool wraps) { Change(wraps_, wraps); }

void Label::SetRightToLeft(bool rightToLeft) { Change(rightToLeft_, rightToLeft); }

void Label::SetBold(bool bold) { bold_ = bold; }

void Label::SetPlacement(TextPlacement placement) {
	placement_ = placement;
	// The horizontal alignment is part of the glyph positions that Lay computes. The text need not
	// be read again.
	isLaid = false;
}

void Label::SetOutline(float reach, const Color& color) {
	outline_ = reach;
	outlineColor_ = color;
}

void Label::SetShadow(Vector2 offset, const Color& color) {
	shadow_ = offset;
	shadowColor_ = color;
}

// Measurement.

TextBlock& Label::block() {
	if (!block_) block_ = std::make_unique<TextBlock>();
	if (isRead) return *block_;
	block_->Read(text_, {font_, icons_, size_, hasTags_, rightToLeft_});
	isRead = true;
	// Reading breaks the text into lines without a width, so an earlier layout is gone.
	isLaid = false;
	return *block_;
}

TextBlock& Label::laidBlock() {
	TextBlock& block = this->block();
	const Rect room = area();
	// The room is compared on each call, so a resized rectangle needs no notice to the label.
	if (isLaid && laidIn == room) return block;
	// Placements are numbered in rows of three, so the remainder is the column: Right is 5, 5 % 3
	// = 2, and the alignment is 1.
	const float alignment = static_cast<float>(static_cast<int>(placement_) % 3) / 2;
	const bool isBounded = room.width > 0 && room.height > 0;
	// The limit becomes a share of the size: 19 for a size of 38 gives 0.5. A room without width
	// or height cannot be fitted, so the scale stays 1.
	const float smallest = smallestSize_ > 0 && isBounded ? smallestSize_ / size_ : 1;
	block.Lay(room.width, wraps_, block.ScaleFor(room.width, room.height, wraps_, smallest), alignment);
	laidIn = room;
	isLaid = true;
	return block;
}

int Label::characterCount() { return static_cast<int>(block().text().characters.size()); }

float Label::PreferredWidth() { return std::ceil(block().fullWidth()); }

float Label::PreferredHeight(float width) {
	// Measuring breaks the lines anew in the same block, which discards the laid ones.
	isLaid = false;
	return block().HeightFor(wraps_ && width > 0 ? width : block().fullWidth());
}

int Label::lineCount() { return static_cast<int>(laidBlock().lines().size()); }

namespace {

// The text's upper left corner within its rectangle.
Vector2 CornerOf(const TextBlock& block, const Rect& room, TextPlacement placement) {
	// The row of the placement: Middle is 4, 4 / 3 = 1, and the share is 0.5. A block 40 high in a
	// room of 100 then starts 30 below the top.
	const float share = static_cast<float>(static_cast<int>(placement) / 3) / 2;
	return {room.left, room.top() - (room.height - block.height()) * share};
}

} // namespace

std::string Label::LinkAt(Vector2 screenPoint) {
	const Rectangle* rectangle = object().transform().rectangle();
	Vector2 point;
	if (!rectangle || !rectangle->FromScreen(screenPoint, point)) return {};
	TextBlock& block = laidBlock();
	point = point - CornerOf(block, laidIn, placement_);
	for (const TextLine& line : block.lines()) {
		// Y points up and the block's top is 0, so the lines lie at negative heights.
		if (point.y > line.top || point.y <= line.top - line.height) continue;
		for (std::uint32_t i = line.first; i < line.end; ++i) {
			const TextGlyph& glyph = block.glyphs()[i];
			const int link = block.StyleOf(glyph).link;
			// Lay leaves the advance and size of a glyph unscaled, so the scale is applied here.
			const float width = glyph.advance * glyph.size * block.scale();
			if (link >= 0 && point.x >= glyph.left && point.x < glyph.left + width)
				return block.text().links[static_cast<std::size_t>(link)];
		}
	}
	return {};
}

// Goes by character index because a glyph can stand for several characters. If one covers 2 and 3,
// asking for 3 gives the start of the next glyph.
float Label::CaretOffset(int character) {
	TextBlock& block = laidBlock();
	float end = 0;
	for (const TextGlyph& glyph : block.glyphs()) {
		if (static_cast<int>(glyph.character) >= character) return glyph.left;
		end = glyph.left + glyph.advance * glyph.size * block.scale();
	}
	return end;
}

void Label::Draw(Painter& painter) {
	// This also keeps a negative count from turning into a huge one in the unsigned cast below.
	if (visibleCharacters_ <= 0 || text_.empty()) return;
	TextBlock& block = laidBlock();
	const Vector2 corner = CornerOf(block, laidIn, placement_);
	TextPainter text(painter, painter.PlaneOf(object().transform()).Inner(corner, {1, 0}, {0, 1}), block);
	text.color = tint_;
	text.gradient = hasGradient_ ? &gradient_ : nullptr;
	text.icons = icons_;
	text.visibleCharacters = static_cast<std::uint32_t>(visibleCharacters_);
	text.isBold = bold_;
	// Back to front: marks lie under the shadow, then the outline, and the glyphs come last.
	text.DrawMarks();
	if (shadow_ != Vector2()) text.DrawShadow(outline_, shadow_, shadowColor_);
	if (outline_ > 0) text.DrawOutline(outline_, outlineColor_);
	text.DrawGlyphs();
}

} // namespace velmora
