#pragma once

#include "velmora/platform/html/boxes/CssBox.h"

namespace velmora::Html {

// Parses HTML into a tree of unstyled boxes, one per element and text node. Accepts any input and corrects nothing:
// elements are not closed implicitly, and a closing tag without match closes the innermost element. Throws
// PageTooComplexException when a page exceeds MaxDepth or MaxBoxes.
class HtmlParser {
public:
	// Limits the recursion of all functions that traverse the tree.
	static constexpr std::size_t MaxDepth = 256;
	static constexpr std::size_t MaxBoxes = 200'000;

	static std::unique_ptr<CssBox> ParseDocument(std::string_view source, std::shared_ptr<BoxDocument> document);
	// Parses the text after the tag name. For a name without "=", the next token is used as its value.
	static HtmlAttributes ExtractAttributes(std::string_view text);

private:
	HtmlParser(std::string_view source, CssBox& root);

	void Parse();
	void SkipCommentOrDeclaration();
	// Returns false when the page ends inside the tag.
	bool ReadTag();
	bool ReadStyleContent();
	void OpenElement(std::string name, std::string_view attributes, bool isSelfClosing);
	void CloseElement(std::string_view name);
	void AddTextBox(std::size_t end, CssBox& parent);
	void CountBox();

	const std::string_view source;
	// The positions of the last ">" and the last "-->". Searching beyond them for every "<" would take quadratic time.
	const std::size_t lastTagEnd;
	const std::size_t lastCommentEnd;
	std::size_t position = 0;
	std::vector<CssBox*> openBoxes; // root first
	std::size_t boxCount = 0;
};

} // namespace velmora::Html
