/*
 * Checks a name step by step and returns the text key of the first rule it breaks, so a name that
 * is both too short and badly spelled is reported as too short.
 */
#include "game/profiles/screens/editor/PlayerName.h"

#include "velmora/base/text/Text.h"

#include <algorithm>

namespace critters {

namespace {

constexpr std::size_t MinNameLength = 3;
constexpr std::size_t MaxNameLength = 12;

// Looks at single bytes. Those of a non-ASCII character in UTF-8 match none of the ranges, so
// accented letters are refused.
bool IsAllowed(char each) {
	return (each >= 'a' && each <= 'z') || (each >= 'A' && each <= 'Z') || (each >= '0' && each <= '9') ||
		each == ' ' || each == '_' || each == '-';
}

} // namespace

const char* FindNameProblem(std::string_view name) {
	if (IsBlank(name)) return "invalid_name_label";
	if (Utf16Length(name) < MinNameLength) return "name_too_short_label";
	if (Utf16Length(name) > MaxNameLength) return "name_too_long_label";
	return std::ranges::all_of(Trim(name), IsAllowed) ? nullptr : "name_invalid_characters_label";
}

} // namespace critters
