/*
 * Converts anchors to text and parses them from it. The target changes only once every number has
 * been read.
 */
#include "velmora/engine/ui/Anchors.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

namespace velmora {

std::string Anchors::ToText() const { return min.ToText() + " " + max.ToText(); }

bool TryParse(std::string_view text, Anchors& anchors) {
	const auto parts = Split(text, " ");
	float numbers[4];
	if (parts.size() != 2 && parts.size() != 4) return false;
	for (std::size_t i = 0; i < parts.size(); ++i) {
		if (!TryParse(parts[i], numbers[i])) return false;
	}
	anchors.min = {numbers[0], numbers[1]};
	// Two numbers are one point: "0.5 1" sets both corners to (0.5, 1).
	anchors.max = parts.size() == 2 ? anchors.min : Vector2{numbers[2], numbers[3]};
	return true;
}

} // namespace velmora
