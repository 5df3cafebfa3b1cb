#pragma once

#include "engine/math/Color.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What tags say about a stretch of a text; whatever is not set follows the label.
struct TextStyle {
	std::optional<Color> color;
	std::optional<Color> mark;  // a band behind the letters
	float size = 0;             // in units; 0: the label's
	float sizeShare = 1;
	int link = -1;              // its number
	bool bold = false;
	bool italic = false;

	bool operator==(const TextStyle&) const = default;
	// What an inner tag changes.
	void Add(const TextStyle& inner);
};

// One letter, blank or icon of a text.
struct TextCharacter {
	char32_t code = 0;        // for icons the number in the label's sheet
	std::uint16_t style = 0;
	bool isIcon = false;
};

struct StyledText {
	std::vector<TextCharacter> characters;
	std::vector<TextStyle> styles; // the first is the label's own
	std::vector<std::string> links;
};

// Reads a text with these tags:
//     <color=#RRGGBB> <color=#RRGGBBAA>   <mark=#RRGGBBAA>   <sprite=3>   <link=id>   <style=heal>   <b> <i> <size=40>
//     <size=120%>
// Values may stand in double quotes. A closing tag ends the last one of its name; what is never closed holds to the
// end. Unknown tags are letters like all others.
void ReadTags(std::string_view text, StyledText& result);
void ReadPlain(std::string_view text, StyledText& result);
