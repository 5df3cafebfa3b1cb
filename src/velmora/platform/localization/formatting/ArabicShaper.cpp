#include "velmora/platform/localization/formatting/ArabicShaper.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Text.h"

#include <unicode/ubidi.h>
#include <unicode/ushape.h>

namespace velmora::LocalizationInternal {

namespace {

bool IsTashkeel(char16_t unit) { return (unit >= u'\u064B' && unit <= u'\u065F') || unit == u'\u0670'; }

// The buffer is large enough, since neither shaping nor reordering makes a text longer.
template<class Step>
std::u16string Apply(const std::u16string& text, Step step) {
	std::u16string result(text.size(), u'\0');
	UErrorCode status = U_ZERO_ERROR;
	const std::int32_t length = step(static_cast<std::int32_t>(text.size()), result.data(), &status);
	if (U_FAILURE(status))
		throw InvalidOperationException(std::string("Arabic shaping failed: ") + u_errorName(status));
	result.resize(static_cast<std::size_t>(length));
	return result;
}

std::u16string JoinLetters(const std::u16string& text) {
	return Apply(text, [&text](std::int32_t length, char16_t* result, UErrorCode* status) {
		return u_shapeArabic(text.data(), length, result, length, U_SHAPE_LETTERS_SHAPE, status);
	});
}

std::u16string ToVisualOrder(const std::u16string& text) {
	return Apply(text, [&text](std::int32_t length, char16_t* result, UErrorCode* status) {
		const icu::LocalUBiDiPointer paragraph(ubidi_open());
		ubidi_setPara(paragraph.getAlias(), text.data(), length, UBIDI_RTL, nullptr, status);
		return ubidi_writeReordered(paragraph.getAlias(), result, length, UBIDI_DO_MIRRORING, status);
	});
}

} // namespace

std::string ShapeArabic(std::string_view text) {
	std::u16string units = ToUtf16(text);
	std::erase_if(units, IsTashkeel);
	return units.empty() ? std::string() : ToUtf8(ToVisualOrder(JoinLetters(units)));
}

} // namespace velmora::LocalizationInternal
