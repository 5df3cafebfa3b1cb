#pragma once

#include <string_view>
#include <unicode/utf8.h>

namespace velmora {

// Calls an action for each code point of a UTF-8 string. Invalid sequences count as the replacement character.
template<class Action>
void ForEachCharacter(std::string_view text, Action&& action) {
	const auto length = static_cast<std::int32_t>(text.size());
	for (std::int32_t offset = 0; offset < length;) {
		UChar32 character = 0;
		U8_NEXT_OR_FFFD(text.data(), offset, length, character);
		action(static_cast<char32_t>(character));
	}
}

} // namespace velmora
