#pragma once

#include "velmora/engine/picture/Graphic.h"
#include "velmora/engine/ui/IMeasurable.h"

#include <memory>

namespace velmora {

class TextBlock;

ENUM_OF(std::uint8_t, TextPlacement, UpperLeft, Upper, UpperRight, Left, Middle, Right, LowerLeft, Lower, LowerRight);

// A gradient: the colours at the four corners of each glyph.
struct CornerColors {
	Color upperLeft;
	Color upperRight;
	Color lowerLeft;
	Color lowerRight;

	bool operator==(const CornerColors&) const = default;
	void List(Members& m);
};

// The text component, for the interface and the world. With tags on it renders rich text: colours, highlights, icons,
// links, styles, bold, italic and sizes; see TextTags.h. Its colour is the tint. Measuring needs no window.
class Label : public Graphic, public IMeasurable {
public:
	Label();
	~Label() override;

	const std::string& text() const { return text_; }
	void SetText(std::string_view text);
	// Off for names that players chose: they are shown as written.
	bool hasTags() const { return hasTags_; }
	void SetHasTags(bool has);

	// A name from fonts.csv.
	const std::string& font() const { return font_; }
	void SetFont(std::string_view font);
	float size() const { return size_; }
	void SetSize(float size);
	bool bold() const { return bold_; }
	void SetBold(bool bold);
	TextPlacement placement() const { return placement_; }
	void SetPlacement(TextPlacement placement);
	// Word wrap at the rectangle's edge. Without it, lines overflow.
	bool wraps() const { return wraps_; }
	void SetWraps(bool wraps);
	// The sheet that the icons of its text come from.
	const std::string& icons() const { return icons_; }
	void SetIcons(std::string_view sheet);
	// Shrink to fit: a text that is too large scales down, at most to this size. 0 turns that off.
	float smallestSize() const { return smallestSize_; }

	// The outline's width in ems (fractions of the font size): at most 0.16.
	float outline() const { return outline_; }
	const Color& outlineColor() const { return outlineColor_; }
	void SetOutline(float reach, const Color& color);
	// The drop shadow's offset, in ems.
	Vector2 shadow() const { return shadow_; }
	const Color& shadowColor() const { return shadowColor_; }
	void SetShadow(Vector2 offset, const Color& color);

	// While on, each glyph is shaded with these colours instead of the tint, whose alpha still applies.
	bool hasGradient() const { return hasGradient_; }
	void SetHasGradient(bool has) { hasGradient_ = has; }
	const CornerColors& gradient() const { return gradient_; }
	void SetGradient(const CornerColors& colors) { gradient_ = colors; }

	// For right-to-left scripts: glyphs are laid out from the right, in the order of the string.
	bool rightToLeft() const { return rightToLeft_; }
	void SetRightToLeft(bool rightToLeft);

	// For a typewriter effect: how many characters, spaces and icons included, are shown. Hidden ones keep their space,
	// and a new text keeps the limit.
	static constexpr int AllCharacters = INT32_MAX;
	int visibleCharacters() const { return visibleCharacters_; }
	void SetVisibleCharacters(int count) { visibleCharacters_ = count; }
	int characterCount();

	// A hit test: the id of the link at a screen point, or an empty string.
	std::string LinkAt(Vector2 screenPoint);

	float PreferredWidth() override;
	float PreferredHeight(float width) override;
	int lineCount();
	// How far from its rectangle's left edge a character of a single line begins; past the last one, where that ends.
	float CaretOffset(int character);

	void List(Members& m) override;
	void OnCreated() override;
	void Draw(Painter& painter) override;

private:
	// Parses and shapes the text if it has changed.
	TextBlock& block();
	// The same, with the lines laid out in the current rectangle.
	TextBlock& laidBlock();
	void Changed();
	template<class T>
	void Change(T& field, const T& value);

	std::string text_;
	std::string font_ = "text";
	float size_ = 38;
	float smallestSize_ = 0;
	float outline_ = 0;
	Vector2 shadow_;
	Color outlineColor_ = Ink;
	Color shadowColor_ = Ink;
	CornerColors gradient_;
	std::string icons_;
	int visibleCharacters_ = AllCharacters;
	TextPlacement placement_ = TextPlacement::Middle;
	bool hasTags_ = true;
	bool bold_ = false;
	bool wraps_ = true;
	bool hasGradient_ = false;
	bool rightToLeft_ = false;
	std::unique_ptr<TextBlock> block_;
	Rect laidIn;
	bool isRead = false;
	bool isLaid = false;
};

} // namespace velmora
