#pragma once

#include "velmora/base/Exception.h"

#include <string>

namespace velmora::Html {

class RGraphics;

// Thrown by functions that a drawing backend does not support.
EXCEPTION(NotImplementedException, Exception);

enum class RFontStyle { Regular = 0, Bold = 1, Italic = 2, Underline = 4, Strikeout = 8 };

constexpr RFontStyle operator|(RFontStyle one, RFontStyle other) {
	return static_cast<RFontStyle>(static_cast<int>(one) | static_cast<int>(other));
}

// A font of a drawing backend, with its metrics.
class RFont {
public:
	virtual ~RFont() = default;

	virtual double size() const = 0;   // in points
	virtual double height() const = 0; // line height in pixels
	virtual double underlineOffset() const = 0;
	virtual double leftPadding() const = 0;
	virtual double GetWhitespaceWidth(RGraphics& graphics) const = 0;
};

// A font without metrics, for box trees that are read but not drawn. It only describes the requested font.
class RFontImpl final : public RFont {
public:
	RFontImpl(std::string fontFamily, float size, RFontStyle style)
		: fontFamily_(std::move(fontFamily)), size_(size), style_(style) {}

	const std::string& fontFamily() const { return fontFamily_; }
	RFontStyle style() const { return style_; }
	double size() const override { return size_; }
	double height() const override { ThrowNoMetrics(); }
	double underlineOffset() const override { ThrowNoMetrics(); }
	double leftPadding() const override { ThrowNoMetrics(); }
	double GetWhitespaceWidth(RGraphics&) const override { ThrowNoMetrics(); }

private:
	[[noreturn]] static void ThrowNoMetrics() { throw NotImplementedException("Font metrics need a drawing backend"); }

	std::string fontFamily_;
	float size_;
	RFontStyle style_;
};

// A font family that the host has loaded.
class RFontFamily {
public:
	virtual ~RFontFamily() = default;
	virtual std::string name() const = 0;
};

} // namespace velmora::Html
