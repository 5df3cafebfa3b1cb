#include "velmora/platform/localization/formatting/LocalizationSupport.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/localization/formatting/ArabicShaper.h"
#include "velmora/platform/localization/languages/LanguageInfo.h"

#include <algorithm>
#include <ranges>

namespace velmora::LocalizationInternal {

namespace {

constexpr std::size_t None = std::string_view::npos;
constexpr std::string_view QuotedColorTag = "<color=\"#";

// Surrounded by spaces, so that the letters on both sides are not joined or reordered together.
constexpr std::string_view IsolatedCharacters = "-()<>[]{}";

std::string Padded(char character) { return {' ', character, ' '}; }

std::string ProcessArabic(std::string_view text) {
	std::string result(text);
	for (const char& character : IsolatedCharacters) result = Replace(result, {&character, 1}, Padded(character));
	result = ShapeArabic(result);
	for (const char& character : IsolatedCharacters | std::views::reverse)
		result = Replace(result, Padded(character), {&character, 1});
	return result;
}

// Reverses the code points.
std::string Reversed(std::string_view text) {
	std::string reversed;
	for (std::size_t end = text.size(); end > 0;) {
		std::size_t start = end - 1;
		while (start > 0 && (text[start] & 0xC0) == 0x80) --start;
		reversed += text.substr(start, end - start);
		end = start;
	}
	return reversed;
}

// Matches <size=40> and <size=120%>.
std::size_t SizeTagLength(std::string_view text) {
	constexpr std::string_view opening = "<size=";
	if (!text.starts_with(opening)) return 0;
	std::size_t end = text.find_first_not_of("0123456789", opening.size());
	if (end == opening.size() || end == None) return 0;
	if (text[end] == '%') ++end;
	return text.substr(end).starts_with('>') ? end + 1 : 0;
}

// The length of the tag, bracketed part or placeholder at the start of the text, or 0. std::regex is not used, since it
// is recursive and overflows the stack on long texts.
std::size_t SpecialPartLength(std::string_view text) {
	constexpr std::pair<std::string_view, char> enclosures[] = {
		{"[", ']'}, {"{", '}'}, {QuotedColorTag, '>'}, {"<color=#", '>'}};
	for (const auto& [opening, closing] : enclosures) {
		if (!text.starts_with(opening)) continue;
		const std::size_t end = text.find(closing, opening.size());
		return end == None ? 0 : end + 1;
	}
	for (const std::string_view tag : {"<b>", "</b>", "</size>", "</color>"}) {
		if (text.starts_with(tag)) return tag.size();
	}
	return SizeTagLength(text);
}

// A line split at its special parts. There is always one more piece than special parts.
struct CutLine {
	std::vector<std::string_view> pieces;
	std::vector<std::string_view> specialParts;
};

CutLine Cut(std::string_view line) {
	CutLine cut;
	std::size_t pieceStart = 0;
	for (std::size_t position = 0; position < line.size();) {
		const std::size_t length = SpecialPartLength(line.substr(position));
		if (length > 0) {
			cut.pieces.push_back(line.substr(pieceStart, position - pieceStart));
			cut.specialParts.push_back(line.substr(position, length));
			pieceStart = position + length;
		}
		position += std::max<std::size_t>(length, 1);
	}
	cut.pieces.push_back(line.substr(pieceStart));
	return cut;
}

// The order of special parts is never changed, so that opening tags stay before closing tags.
std::string ProcessLine(std::string_view line, LocalizationSupport::ProcessorFunction processor, bool forRTL) {
	auto [pieces, specialParts] = Cut(line);
	if (!forRTL) std::ranges::reverse(pieces);
	std::string result;
	for (std::size_t i = 0; i < pieces.size(); ++i) {
		const std::string piece = processor(pieces[i]);
		result += forRTL ? Reversed(piece) : piece;
		if (i < specialParts.size()) result += specialParts[i];
	}
	return result;
}

} // namespace

bool LocalizationSupport::IsRightToLeft(LanguageEnum language) { return LanguageInfo::IsLanguageRightToLeft(language); }

std::string LocalizationSupport::ApplyLanguageSupport(std::string_view text, LanguageEnum language, bool forRTL) {
	return NeedsSupport(language) ? ProcessWithSpecialCharacters(text, &ProcessArabic, forRTL) : std::string(text);
}

std::string LocalizationSupport::ProcessWithSpecialCharacters(
	std::string_view text, ProcessorFunction processor, bool forRTL) {
	std::string result;
	while (true) {
		const std::size_t end = text.find_first_of("\n\r|");
		result += ProcessLine(text.substr(0, end), processor, forRTL);
		if (end == None) return result;
		result += text[end];
		text.remove_prefix(end + 1);
	}
}

std::string LocalizationSupport::RemoveUnnecessaryHtmlQuotes(std::string text) {
	for (std::size_t start = text.find(QuotedColorTag); start != None; start = text.find(QuotedColorTag, start + 1)) {
		const std::size_t end = text.find_first_of(">\n", start);
		if (end == None || text[end] != '>') continue;
		text.replace(start, end - start, Replace(std::string_view(text).substr(start, end - start), "\"", ""));
	}
	return text;
}

} // namespace velmora::LocalizationInternal
