/*
 * Copies UTF-8 text code point by code point and drops the marks of an unbroken run beyond the
 * limit.
 */
#include "velmora/base/text/CombiningMarks.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

namespace velmora {

std::string LimitCombiningMarks(std::string_view text, int marks) {
	std::string limited;
	int inSequence = 0;
	for (std::size_t start = 0, end = 0; start < text.size(); start = end) {
		UChar32 character = 0;
		// Malformed bytes read as U+FFFD, which is no mark, and are copied unchanged.
		U8_NEXT_OR_FFFD(text.data(), end, text.size(), character);
		const bool isMark = (U_GET_GC_MASK(character) & U_GC_M_MASK) != 0;
		inSequence = isMark ? inSequence + 1 : 0;
		if (inSequence <= marks) limited += text.substr(start, end - start);
	}
	return limited;
}

} // namespace velmora
