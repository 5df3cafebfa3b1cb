/*
 * Builds packed colours from range-checked components and describes them as text.
 */
#include "velmora/platform/html/drawing/RColor.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"

namespace velmora::Html {

RColor RColor::FromArgb(int alpha, int red, int green, int blue) {
	RColor color;
	for (const int component : {alpha, red, green, blue}) {
		if (component < 0 || component > 255) throw ArgumentException("InvalidEx2BoundArgument");
		// Shifting first moves alpha to the top byte after four rounds: 255, 1, 2, 3 gives
		// 0xFF010203.
		color.value = color.value << 8 | static_cast<std::uint32_t>(component);
	}
	return color;
}

std::string RColor::ToText() const {
	return isEmpty() ? "RColor [Empty]" : Format("RColor [A={0}, R={1}, G={2}, B={3}]", a(), r(), g(), b());
}

} // namespace velmora::Html
