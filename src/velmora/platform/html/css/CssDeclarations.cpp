/*
 * Turns declaration text into longhand properties. ParseCssBlockProperties cuts the text into
 * declarations, normalizes each value and passes it to AddProperty, which expands a shorthand,
 * rejects an invalid value or stores the pair. A later declaration overwrites an earlier one of
 * the same name, while a rejected one leaves it in place. The helpers work on views into the
 * caller's text, so that text must stay alive until the values are copied into the map.
 */
#include "velmora/platform/html/css/CssDeclarations.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/html/css/CssLength.h"
#include "velmora/platform/html/css/CssValueParser.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

namespace {

// The order in which CSS lists four values. ExpandSides and ExpandTextShadow use the position as
// an index.
constexpr std::string_view Sides[] = {"top", "right", "bottom", "left"};
constexpr std::string_view SpacesAndQuotes = " \t\r\n\f\v'\"";

void SetUnlessEmpty(CssProperties& properties, std::string_view name, std::string_view value) {
	if (!value.empty()) properties.Set(name, std::string(value));
}

std::string SideName(std::string_view prefix, std::string_view side, std::string_view suffix) {
	return std::string(prefix).append("-").append(side).append(suffix);
}

// Expands one to four values to the four sides, as CSS defines it.
void ExpandSides(CssProperties& properties, std::string_view prefix, std::string_view suffix, std::string_view value) {
	std::vector<std::string_view> values;
	for (const std::string_view piece : Tokenize(value, " ")) {
		if (!IsBlank(piece)) values.push_back(Trim(piece));
	}
	// Two values "1px 2px" grow to "1px 2px 1px 2px": the third copies index 0, the fourth index
	// 1. No value, or more than four, leaves the properties unchanged.
	if (values.empty() || values.size() > 4) return;
	// A missing side takes the value of the opposite side, the right side that of the top.
	while (values.size() < 4) values.push_back(values[values.size() < 2 ? 0 : values.size() - 2]);
	// Visits left, top, right, bottom. For names not yet in the map, this becomes their order
	// there.
	for (const std::size_t side : {3, 0, 1, 2})
		SetUnlessEmpty(properties, SideName(prefix, Sides[side], suffix), values[side]);
}

bool IsBorderWidth(std::string_view token) {
	// The minimum sizes leave room for a number before the two-character unit, as in "1px" or
	// ".5px".
	const bool isNumeric = (token.size() > 2 && IsDigit(token[0])) || (token.size() > 3 && token[0] == '.');
	if (!isNumeric) return IsAnyOf(token, {"thin", "medium", "thick"});
	const std::size_t unit = token.size() - 2;
	return CssLength::UnitOf(token.substr(unit)) != CssUnit::None && CssValueParser::IsFloat(token.substr(0, unit));
}

bool IsBorderStyle(std::string_view token) {
	return IsAnyOf(
		token, {"none", "solid", "hidden", "dotted", "dashed", "double", "groove", "ridge", "inset", "outset"});
}

// An empty side means all four.
void ExpandBorder(
	CssProperties& properties, std::string_view side, std::string_view value, const CssValueParser& values) {
	const std::vector<std::string_view> tokens = Tokenize(value);
	const auto expand = [&](std::string_view suffix, auto fits) {
		// Each part takes the first token that fits, so the tokens may come in any order: "solid
		// 1px" gives the same width and style as "1px solid". A part without a fitting token is
		// left as it was.
		const auto token = std::ranges::find_if(tokens, [&](std::string_view each) { return fits(Lower(each)); });
		if (token == tokens.end()) return;
		// ExpandSides gets a single token here and copies it to all four sides.
		if (side.empty()) return ExpandSides(properties, "border", suffix, *token);
		SetUnlessEmpty(properties, SideName("border", side, suffix), *token);
	};
	expand("-width", IsBorderWidth);
	expand("-style", IsBorderStyle);
	expand("-color", [&](std::string_view token) { return values.IsColorValid(token); });
}

// The length of the percentage or number with unit at the end of the text, or 0.
std::size_t TrailingMeasureLength(std::string_view text) {
	// For "12px" the unit takes 2 characters and the number 2, which gives 4; for "50%" the result
	// is 2 + 1 = 3. A unit without a number before it gives 0.
	const bool hasUnit = text.size() > 2 && CssLength::UnitOf(text.substr(text.size() - 2)) != CssUnit::None;
	if (!hasUnit && !text.ends_with('%')) return 0;
	const std::size_t unit = hasUnit ? 2 : 1;
	const std::size_t number = CssLength::TrailingNumberLength(text.substr(0, text.size() - unit));
	return number > 0 ? number + unit : 0;
}

// Compares endings, so a longer keyword must come before its own ending: with "small" first,
// "x-small" would be read as "small". Without a keyword or measure, the result is empty.
std::string_view TrailingFontSize(std::string_view text) {
	for (const std::string_view keyword :
		{"xx-small", "x-small", "small", "medium", "xx-large", "x-large", "large", "larger", "smaller"}) {
		if (text.ends_with(keyword)) return text.substr(text.size() - keyword.size());
	}
	return text.substr(text.size() - TrailingMeasureLength(text));
}

// Both are views into the token that was read. An empty size means that the token holds no font
// size.
struct FontSizeAndLineHeight {
	std::string_view size;
	std::string_view lineHeight = {};
};

// Parses "12px" or "12px/14px". The line height must have a unit: "12px/1.5" is not recognized.
FontSizeAndLineHeight ReadFontSize(std::string_view token) {
	if (const std::size_t slash = token.rfind('/'); slash != NotFound) {
		const std::string_view size = TrailingFontSize(token.substr(0, slash));
		const std::string_view height = token.substr(slash + 1);
		// The measure must cover the whole text after the slash, not just its end.
		const bool isHeight = height == "normal" || (!height.empty() && TrailingMeasureLength(height) == height.size());
		if (!size.empty() && isHeight) return {size, height};
	}
	// Also reached when a part beside the slash does not fit; the token is then judged by its
	// ending alone.
	return {TrailingFontSize(token)};
}

// Finds the keyword with the earliest occurrence, even inside a longer word: "bold" in "bolder".
std::string_view FindKeyword(std::string_view text, std::initializer_list<std::string_view> keywords) {
	// A missing keyword has the position npos, the largest value, and so loses to one that occurs.
	// If none occurs, the minimum is still some keyword, hence the check that follows.
	const auto earliest = std::ranges::min(keywords, {}, [&](std::string_view keyword) { return text.find(keyword); });
	return text.contains(earliest) ? earliest : "";
}

// The first token with a font size divides the value. In "italic bold 12px/14px serif", the text
// before "12px" supplies the style and weight, "14px" becomes the line height and the rest is the
// family list. Without a font size nothing is set.
void ExpandFont(CssProperties& properties, std::string_view value) {
	for (const std::string_view token : Tokenize(value)) {
		const auto [size, lineHeight] = ReadFontSize(token);
		if (size.empty()) continue;
		// Built from pointers into the same buffer, so the tokens must be views of value, not
		// copies.
		const std::string_view before(value.data(), size.data());
		const std::string_view families = Trim({token.data() + token.size(), value.data() + value.size()});
		if (!families.empty()) SetUnlessEmpty(properties, "font-family", CssDeclarations::ParseFontFamily(families));
		// The three searches are independent: a lone "normal" before the size sets style, variant
		// and weight. A keyword that is not found leaves its property untouched.
		SetUnlessEmpty(properties, "font-style", FindKeyword(before, {"normal", "italic", "oblique"}));
		SetUnlessEmpty(properties, "font-variant", FindKeyword(before, {"normal", "small-caps"}));
		SetUnlessEmpty(properties, "font-weight",
			FindKeyword(
				before, {"normal", "bold", "lighter", "100", "200", "300", "400", "500", "600", "700", "800", "900"}));
		SetUnlessEmpty(properties, "font-size", size);
		SetUnlessEmpty(properties, "line-height", lineHeight);
		return;
	}
}

// Parses up to four shadows of the form "x y colour", stored as the four sides. Incomplete ones are skipped.
void ExpandTextShadow(CssProperties& properties, std::string_view value) {
	const std::vector<std::string> shadows = Split(value, ",");
	// The first shadow is stored as "top", the second as "right", and so on; a fifth is ignored.
	// Skipping an incomplete one does not move the following ones up.
	for (std::size_t side = 0; side < std::min(shadows.size(), std::size(Sides)); ++side) {
		const std::vector<std::string> parts = Split(Trim(shadows[side]), " ");
		if (parts.size() < 3) continue;
		properties.Set(SideName("text-shadow", Sides[side], "-x"), parts[0]);
		properties.Set(SideName("text-shadow", Sides[side], "-y"), parts[1]);
		properties.Set(SideName("text-shadow", Sides[side], "-color"), parts[2]);
	}
}

void AddProperty(
	CssProperties& properties, std::string_view name, std::string_view value, const CssValueParser& values) {
	constexpr std::size_t afterBorder = std::string_view("border").size();
	if (name == "font") return ExpandFont(properties, value);
	if (name == "text-shadow") return ExpandTextShadow(properties, value);
	if (name == "margin" || name == "padding") return ExpandSides(properties, name, "", value);
	if (IsAnyOf(name, {"border-style", "border-width", "border-color"})) {
		// Cuts "border-style" to the suffix "-style", which SideName puts after the side:
		// "border-top-style".
		return ExpandSides(properties, "border", name.substr(afterBorder), value);
	}
	if (IsAnyOf(name, {"border", "border-left", "border-top", "border-right", "border-bottom"})) {
		// Leaves "left" of "border-left". For plain "border" the start lies past the end, and the
		// empty side selects all four.
		return ExpandBorder(properties, Slice(name, afterBorder + 1), value, values);
	}

	if ((name == "width" || name == "height") && value != "auto" && !CssValueParser::IsValidLength(value)) return;
	if (name == "color" && !values.IsColorValid(value)) return;
	// From here on, value may view a part of the original text or a constant; it is copied only
	// when stored.
	if (name == "font-family") value = CssDeclarations::ParseFontFamily(value);
	if (IsAnyOf(name, {"background-image", "background-image-portrait", "background-image-landscape", "content"})) {
		value = CssDeclarations::ParseImageProperty(value);
	}
	properties.Set(name, std::string(value));
}

// Skips the semicolon inside "data:image/png;base64,".
std::size_t FindDeclarationEnd(std::string_view text) {
	const std::size_t end = text.find_first_of(";}");
	// Looks for "data:image" only before the first end mark, so an image in a later declaration
	// does not extend this one.
	if (end == NotFound || !text.substr(0, end).contains("data:image")) return end;
	return text.find_first_of(";}", end + 1);
}

} // namespace

CssProperties CssDeclarations::ParseCssBlockProperties(std::string_view declarations, const CssValueParser& values) {
	CssProperties properties;
	while (!declarations.empty()) {
		// Without an end mark the position is npos, and the declaration takes all the remaining
		// text.
		const std::string_view declaration = declarations.substr(0, FindDeclarationEnd(declarations));
		// Also drops the end mark, so each pass shortens the text and the loop ends even on empty
		// declarations.
		declarations = Slice(declarations, declaration.size() + 1);
		// Only the first colon separates name and value; further ones, as in "url(data:image/png",
		// stay in the value.
		const std::size_t colon = declaration.find(':');
		if (colon == NotFound) continue;
		const std::string_view written = Trim(declaration.substr(colon + 1));
		if (written.empty()) continue;
		// An address can be case-sensitive, so a value starting with "url" keeps its case.
		std::string value = StartsWithIgnoreCase(written, "url") ? std::string(written) : Lower(written);
		// The mark is dropped without giving the declaration priority. The later Trim removes the
		// space that "red !important" leaves behind.
		if (value.contains('!')) value = Replace(value, "!important", "");
		AddProperty(properties, Lower(Trim(declaration.substr(0, colon))), Trim(value), values);
	}
	return properties;
}

std::string_view CssDeclarations::ParseFontFamily(std::string_view value) {
	// Passes over entries that hold only spaces or quotes: ", 'my font', serif" gives "my font".
	for (const std::string_view listed : Tokenize(value, ",")) {
		const std::string_view family = TrimAny(listed, SpacesAndQuotes);
		if (!family.empty()) return family;
	}
	return "inherit";
}

std::string_view CssDeclarations::ParseImageProperty(std::string_view value) {
	const std::size_t url = FindIgnoreCase(value, "url(");
	// If "url(" is missing, the search starts at npos and fails too, so one check covers both
	// cases.
	const std::size_t close = value.find(')', url);
	if (close == NotFound) return value;
	const std::string_view inside = Slice(value, url + 4, close);
	if (inside.empty()) return value;
	const std::string_view address = TrimAny(inside, SpacesAndQuotes);
	// If there are only spaces or quotes inside, the last of them is returned, so the result is
	// not empty.
	return address.empty() ? inside.substr(inside.size() - 1) : address;
}

} // namespace velmora::Html
