#pragma once

#include "base/Enum.h"
#include "base/text/Numbers.h"

#include <optional>

// Ids that stand in saves and reward packs name an enumeration's value exactly as it is declared, or by its number.
// Elsewhere data may write names in any case.
template<class E>
std::optional<E> FromExactName(std::string_view text) {
	E value{};
	std::int64_t number = 0;
	if (!TryParse(text, value) || (!TryParse(text, number) && NameOf(value) != text)) return std::nullopt;
	return value;
}
