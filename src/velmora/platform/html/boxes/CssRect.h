#pragma once

#include "velmora/platform/html/drawing/Geometry.h"

#include <string>
#include <vector>

namespace velmora::Html {

class CssBox;
class CssLineBox;
class SelectionHandler;

// The smallest unit of inline layout: a word, a sequence of preserved spaces, a line break or an image.
struct CssRect {
	CssBox* ownerBox;
	std::string text = {}; // decoded; empty for an image
	// Whether there is collapsible white space next to the word.
	bool hasSpaceBefore = false;
	bool hasSpaceAfter = false;
	bool isImage = false;

	// Set by layout.
	RRect rectangle = {};
	CssLineBox* line = nullptr;
	std::size_t indexInLine = 0;
	// Set while the word is at least partly selected.
	const SelectionHandler* selection = nullptr;

	bool isSelected() const { return selection != nullptr; }
	bool isSpaces() const;
	bool isLineBreak() const { return text == "\n"; }
	// The gap after the word. Images always have one.
	double actualWordSpacing() const;
	// The width that the word occupies on its line.
	double fullWidth() const { return rectangle.width + actualWordSpacing(); }

	std::string ToText() const;
};

// Splits text where lines may break: at white space, after hyphens and after Chinese characters, depending on the
// owner's "white-space" and "word-break".
std::vector<CssRect> SplitIntoWords(CssBox& owner, std::string_view text);

} // namespace velmora::Html
