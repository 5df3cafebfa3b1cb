#pragma once

#include "engine/picture/Graphic.h"
#include "engine/ui/IMeasurable.h"

#include <memory>

class TextBlock;

ENUM_OF(std::uint8_t, TextPlacement, UpperLeft, Upper, UpperRight, Left, Middle, Right, LowerLeft, Lower, LowerRight);

// Colours at the corners of each letter.
struct CornerColors {
	Color upperLeft;
	Color upperRight;
	Color lowerLeft;
	Color lowerRight;

	bool operator==(const CornerColors&) const = default;
	void List(Members& m);
};

// A text, in the interface or in the world. With tags on it understands colours, marks, icons, links, styles, bold,
// italic and sizes; see TextTags.h. Its colour is the tint. Measuring needs no window.
class Label : public Graphic, public IMeasurable {
public:
	Label();
	~Label() override;

	const std::string& text() const { return text_; }
	void SetText(std::string_view text);
	// Off for names that players chose: they are shown as written.
	bool hasTags() const { return hasTags_; }
	void SetHasTags(bool has);

	// A name of the list of fonts.
	const std::string& font() const { return font_; }
	void SetFont(std::string_view font);
	float size() const { return size_; }
	void SetSize(float size);
	bool bold() const { return bold_; }
	void SetBold(bool bold);
	TextPlacement placement() const { return placement_; }
	void SetPlacement(TextPlacement placement);
	// Whether lines break at the rectangle's edge. Otherwise they run on.
	bool wraps() const { return wraps_; }
	void SetWraps(bool wraps);
	// The sheet that the icons of its text come from.
	const std::string& icons() const { return icons_; }
	void SetIcons(std::string_view plane);
	// A text that does not fit shrinks down to this size. 0: it keeps its size.
	float smallestSize() const { return smallestSize_; }
	void SetSmallestSize(float size);

	// How far the outline reaches, as a share of the letters' size: at most 0.16.
	float outline() const { return outline_; }
	const Color& outlineColor() const { return outlineColor_; }
	void SetOutline(float reach, const Color& color);
	// The letters with their outline once more, moved by shares of their size.
	Vector2 shadow() const { return shadow_; }
	const Color& shadowColor() const { return shadowColor_; }
	void SetShadow(Vector2 offset, const Color& color);

	// While on, letters run from corner to corner through these colours in place of the tint's, which is kept.
	bool hasGradient() const { return hasGradient_; }
	void SetHasGradient(bool has) { hasGradient_ = has; }
	const CornerColors& gradient() const { return gradient_; }
	void SetGradient(const CornerColors& colors) { gradient_ = colors; }

	// For texts whose letters come in reversed order: they are laid from the right, one after the other.
	bool rightToLeft() const { return rightToLeft_; }
	void SetRightToLeft(bool rightToLeft);

	// How many letters, blanks and icons show; hidden ones keep their room. New texts keep the limit.
	static constexpr int AllCharacters = INT32_MAX;
	int visibleCharacters() const { return visibleCharacters_; }
	void SetVisibleCharacters(int count) { visibleCharacters_ = count; }
	int characterCount();

	// The id of the link at a place of the screen, or an empty text.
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
	// Reads the text when something of it changed.
	TextBlock& block();
	// Lays its lines into the present rectangle as well.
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
