/*
 * Recognises void elements and converts between text and its HTML-escaped form. Decoding runs one
 * pass per kind of reference, each on the result of the previous one, with a reader function that
 * examines the text at each ampersand.
 */
#include "velmora/platform/html/text/HtmlUtils.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/html/text/NamedCharacters.h"
#include "velmora/platform/html/text/Scan.h"

#include <ranges>

namespace velmora::Html {

namespace {

// The ampersand comes last, so that "&amp;lt;" is decoded only once.
constexpr std::pair<std::string_view, std::string_view> MarkupEscapes[] = {
	{"&lt;", "<"}, {"&gt;", ">"}, {"&quot;", "\""}, {"&amp;", "&"}};

constexpr char32_t CodePointLimit = 0x110000;

// The length counts the consumed source text, including the ampersand. A nonzero length with an
// empty replacement removes the reference.
struct Reference {
	std::size_t length = 0; // 0: no reference found
	std::string replacement = {};
};

bool IsCharacter(char32_t code) { return code < CodePointLimit && (code < 0xD800 || code > 0xDFFF); }

Reference ReadNumericReference(std::string_view text) {
	if (!text.starts_with("&#")) return {};
	const bool hex = StartsWithIgnoreCase(text, "&#x");
	const std::size_t digits = hex ? 3 : 2;
	std::size_t end = digits;
	char32_t code = 0;
	for (; end < text.size() && IsDigit(text[end], hex); ++end) {
		// Capping at the limit keeps long digit sequences from overflowing, and the capped value
		// is then rejected by IsCharacter.
		code = std::min<char32_t>(code * (hex ? 16 : 10) + ToDigit(text[end], hex), CodePointLimit);
	}
	if (end == digits) return {};
	// The semicolon is optional: "&#x41;" has length 6 and "&#x41" length 5, and both give "A".
	if (end < text.size() && text[end] == ';') ++end;
	return {end, IsCharacter(code) ? ToUtf8(code) : ""};
}

Reference ReadNamedReference(std::string_view text) {
	// The window holds the ampersand, the longest name and the semicolon, so a distant semicolon
	// is not searched for.
	const std::size_t semicolon = text.substr(0, LongestCharacterName + 2).find(';');
	if (semicolon == NotFound) return {};
	const std::optional<char32_t> character = FindNamedCharacter(Slice(text, 1, semicolon));
	return character ? Reference{semicolon + 1, ToUtf8(*character)} : Reference{};
}

std::string ReplaceReferences(std::string_view text, Reference (*read)(std::string_view)) {
	std::string result;
	for (std::size_t ampersand = text.find('&'); ampersand != NotFound; ampersand = text.find('&')) {
		Reference reference = read(text.substr(ampersand));
		// An unknown reference consumes only its ampersand, so the search goes on directly behind
		// it.
		if (reference.length == 0) reference = {1, "&"};
		result.append(text.substr(0, ampersand)).append(reference.replacement);
		text.remove_prefix(ampersand + reference.length);
	}
	return result.append(text);
}

} // namespace

// The comparison is exact, so the name must be in lower case.
bool HtmlUtils::IsSingleTag(std::string_view tagName) {
	return IsAnyOf(tagName,
		{"area", "base", "basefont", "br", "col", "frame", "hr", "img", "input", "isindex", "link", "meta", "param"});
}

std::string HtmlUtils::DecodeHtml(std::string_view text) {
	if (!text.contains('&')) return std::string(text);
	std::string decoded = ReplaceReferences(ReplaceReferences(text, ReadNumericReference), ReadNamedReference);
	for (const auto& [reference, character] : MarkupEscapes) decoded = Replace(decoded, reference, character);
	return decoded;
}

std::string HtmlUtils::EncodeHtml(std::string_view text) {
	std::string encoded(text);
	// The reverse order escapes the ampersand first. Otherwise "<" would become "&lt;" and then
	// "&amp;lt;".
	for (auto escape = std::rbegin(MarkupEscapes); escape != std::rend(MarkupEscapes); ++escape) {
		encoded = Replace(encoded, escape->second, escape->first);
	}
	return encoded;
}

} // namespace velmora::Html
