#pragma once

#include "platform/html/drawing/Geometry.h"

#include <string>
#include <vector>

namespace Velmora::Html {

class CssBox;
class CssLineBox;
class SelectionHandler;

// The smallest unit of inline layout: a word, a run of preserved spaces, a line break, or an image.
struct CssRect {
	CssBox* ownerBox;
	std::string text = {}; // decoded; an image has none
	// Collapsible white space beside the word.
	bool hasSpaceBefore = false;
	bool hasSpaceAfter = false;
	bool isImage = false;

	// Set by layout.
	RRect rectangle = {};
	CssLineBox* line = nullptr;
	std::size_t indexInLine = 0;
	// While it is selected, wholly or in part.
	const SelectionHandler* selection = nullptr;

	bool isSelected() const { return selection != nullptr; }
	bool isSpaces() const;
	bool isLineBreak() const { return text == "\n"; }
	// The gap after it. An image always has one.
	double actualWordSpacing() const;
	// Its advance on the line.
	double fullWidth() const { return rectangle.width + actualWordSpacing(); }

	std::string ToText() const;
};

// Splits a text at the places where a line may break, by the owner's "white-space" and "word-break": at white space,
// after a hyphen, after a Chinese character.
std::vector<CssRect> SplitIntoWords(CssBox& owner, std::string_view text);

} // namespace Velmora::Html
