/*
 * Writes the characters as UTF-16, lets ICU find the breaks and maps their offsets back to
 * character indices. The buffer and the iterator are shared by all calls, so two calls must not
 * overlap.
 */
#include "velmora/engine/text/LineBreaks.h"

#include <unicode/ubrk.h>
#include <unicode/utf16.h>

namespace velmora {

namespace {

// An icon breaks like an embedded object and takes one UTF-16 unit.
constexpr char16_t iconStandIn = 0xFFFC;

// Costly to make, so there is one for all. It keeps nothing of the texts.
UBreakIterator* Rules() {
	static UBreakIterator* const rules = [] {
		UErrorCode error = U_ZERO_ERROR;
		UBreakIterator* made = ubrk_open(UBRK_LINE, "", nullptr, 0, &error);
		return U_SUCCESS(error) ? made : nullptr;
	}();
	return rules;
}

} // namespace

void FindLineBreaks(const std::vector<TextCharacter>& characters, std::vector<std::uint8_t>& breaks) {
	static std::u16string text;
	text.clear();
	for (const TextCharacter& character : characters) {
		if (character.isIcon) {
			text += iconStandIn;
		} else if (U_IS_BMP(character.code)) {
			text += static_cast<char16_t>(character.code);
		} else {
			text += static_cast<char16_t>(U16_LEAD(character.code));
			text += static_cast<char16_t>(U16_TRAIL(character.code));
		}
	}
	// Cleared first, so that a failure in ICU leaves a text without breaks.
	breaks.assign(characters.size(), 0);
	UErrorCode error = U_ZERO_ERROR;
	ubrk_setText(Rules(), text.data(), static_cast<std::int32_t>(text.size()), &error);
	if (U_FAILURE(error)) return;
	std::int32_t next = ubrk_next(Rules());
	std::int32_t offset = 0;
	// Offset is where character i starts in UTF-16. After one character outside the BMP, the
	// second starts at 2.
	for (std::size_t i = 0; i < characters.size(); ++i) {
		while (next != UBRK_DONE && next < offset) next = ubrk_next(Rules());
		breaks[i] = offset > 0 && next == offset;
		offset += characters[i].isIcon || U_IS_BMP(characters[i].code) ? 1 : 2;
	}
}

} // namespace velmora
