#pragma once

#include "velmora/engine/math/Color.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velmora {

// The style of a span of rich text; whatever is not set follows the label.
struct TextStyle {
	std::optional<Color> color;
	std::optional<Color> mark; // a highlight behind the glyphs
	float size = 0;            // in units; 0: the label's
	float sizeShare = 1;
	int link = -1; // index into StyledText::links
	bool bold = false;
	bool italic = false;

	bool operator==(const TextStyle&) const = default;
	// What an inner tag changes.
	void Add(const TextStyle& inner);
};

// One code point or icon of a text.
struct TextCharacter {
	char32_t code = 0;        // for icons the number in the label's sheet
	std::uint16_t style = 0;
	bool isIcon = false;
};

// Parsed rich text: its characters, and the styles and links that they refer to.
struct StyledText {
	std::vector<TextCharacter> characters;
	std::vector<TextStyle> styles; // the first is the label's own
	std::vector<std::string> links;
};

// Parses rich text with these tags:
//     <color=#RRGGBB> <color=#RRGGBBAA>   <mark=#RRGGBBAA>   <sprite=3>   <link=id>   <style=heal>   <b> <i> <size=40>
//     <size=120%>
// Values may be in double quotes, and contain neither < nor >. A closing tag ends the last open one of its name, among
// the 64 innermost; an unclosed tag holds to the end. Unknown tags are shown as text.
void ReadTags(std::string_view text, StyledText& result);
void ReadPlain(std::string_view text, StyledText& result);

} // namespace velmora
