/*
 * Turns the percentage, "vw" and "vh" strings of a page into numbers: percentages become fractions
 * of the parent, viewport units become pixels.
 */
#include "velmora/platform/popuppages/page/PopupConfig.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

namespace velmora::Popups {

float ParsePercentage(std::string_view text) { return Parse<float>(Replace(text, "%", "")); }

Vector2 PositionConfig::GetPosition() const {
	const auto fraction = [](const std::string& text) { return IsBlank(text) ? -1 : ParsePercentage(text) / 100; };
	return {fraction(x), fraction(y)};
}

SizeLength SizeConfig::ParseSize(std::string_view raw, Vector2 viewport) {
	// Tested before the viewport check, so "50%" gives 0.5 even while the viewport is unknown.
	if (raw.contains('%')) return {LengthType::Percentage, ParsePercentage(raw) / 100};
	if (viewport.x == -1 || viewport.y == -1) return {};
	// With a viewport height of 800, "25vh" gives 25 / 100 * 800 = 200 pixels.
	if (raw.contains("vh")) return {LengthType::Fixed, Parse<float>(Replace(raw, "vh", "")) / 100 * viewport.y};
	if (raw.contains("vw")) return {LengthType::Fixed, Parse<float>(Replace(raw, "vw", "")) / 100 * viewport.x};
	return {};
}

} // namespace velmora::Popups
