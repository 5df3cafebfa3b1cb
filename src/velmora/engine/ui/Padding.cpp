/*
 * Converts padding to text and back. ToText writes all four numbers in the order in which TryParse
 * reads them.
 */
#include "velmora/engine/ui/Padding.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

namespace velmora {

std::string Padding::ToText() const {
	return std::to_string(left) + " " + std::to_string(right) + " " + std::to_string(top) + " " +
		std::to_string(bottom);
}

bool TryParse(std::string_view text, Padding& padding) {
	const auto parts = Split(text, " ");
	std::int32_t numbers[4];
	// Checked before the loop, which would otherwise write past the four numbers.
	if (parts.size() != 1 && parts.size() != 2 && parts.size() != 4) return false;
	for (std::size_t i = 0; i < parts.size(); ++i) {
		// The padding is still untouched when a part fails to parse.
		if (!TryParse(parts[i], numbers[i])) return false;
	}
	if (parts.size() == 1)
		padding = {numbers[0], numbers[0], numbers[0], numbers[0]};
	else if (parts.size() == 2)
		padding = {numbers[0], numbers[0], numbers[1], numbers[1]};
	else
		padding = {numbers[0], numbers[1], numbers[2], numbers[3]};
	return true;
}

} // namespace velmora
