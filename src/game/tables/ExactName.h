#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/text/Numbers.h"

#include <optional>

namespace critters {

// Parses an enumeration's value by its number or its exact name. Used for ids in saves and reward packs; other parsing
// ignores the case.
template<class E>
std::optional<E> FromExactName(std::string_view text) {
	E value{};
	std::int64_t number = 0;
	if (!TryParse(text, value) || (!TryParse(text, number) && NameOf(value) != text)) return std::nullopt;
	return value;
}

} // namespace critters
