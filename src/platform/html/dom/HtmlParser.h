#pragma once

#include "platform/html/boxes/CssBox.h"

namespace Velmora::Html {

// The tokenizer: reads a page into a tree of unstyled boxes, one for each element and each run of text. It takes any
// bytes and repairs nothing: elements are not closed implicitly, and a closing tag that matches nothing closes the
// innermost open element. Only a page beyond the two limits is refused, with PageTooComplexException.
class HtmlParser {
public:
	// Everything that walks the tree recurses, so its depth is bounded here, once.
	static constexpr std::size_t MaxDepth = 256;
	static constexpr std::size_t MaxBoxes = 200'000;

	static std::unique_ptr<CssBox> ParseDocument(std::string_view source, std::shared_ptr<BoxDocument> document);
	// From the text after a tag's name. A name without '=' takes the next token as its value.
	static HtmlAttributes ExtractAttributes(std::string_view text);

private:
	HtmlParser(std::string_view source, CssBox& root);

	void Parse();
	void SkipCommentOrDeclaration();
	// False when the page ends inside it.
	bool ReadTag();
	bool ReadStyleContent();
	void OpenElement(std::string name, std::string_view attributes, bool isSelfClosing);
	void CloseElement(std::string_view name);
	void AddTextBox(std::size_t end, CssBox& parent);
	void CountBox();

	const std::string_view source;
	// Searches that would fail are not begun: repeated for every '<', they would take quadratic time.
	const std::size_t lastTagEnd;
	const std::size_t lastCommentEnd;
	std::size_t position = 0;
	std::vector<CssBox*> openBoxes; // the root first
	std::size_t boxCount = 0;
};

} // namespace Velmora::Html
