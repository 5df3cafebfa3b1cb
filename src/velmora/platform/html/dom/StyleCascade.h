#pragma once

#include "velmora/platform/html/boxes/CssBox.h"
#include "velmora/platform/html/css/CssParser.h"

namespace velmora::Html {

// Applies the CSS rules to all boxes of a tree. There is no specificity and no "!important". Later sources override
// earlier ones: inherited values, rules for "*", for the tag, for each class and for the id, presentational attributes,
// the style attribute.
class StyleCascade {
public:
	StyleCascade(const CssParser& cssParser, CssData& cssData) : cssParser(cssParser), cssData(cssData) {}

	// Adds the rules of all style elements to the stylesheet, in document order.
	void CascadeParseStyles(const CssBox& box, std::string_view media);
	void CascadeApplyStyles(CssBox& root) { CascadeApplyStyles(root, 0); }

private:
	void CascadeApplyStyles(CssBox& box, std::size_t shadowBytes);
	void StyleElement(CssBox& element);
	void AssignCssBlocks(CssBox& element, std::string_view className);
	void AssignCssBlock(CssBox& element, const CssBlock& block);
	bool IsBlockAssignableToBox(const CssBox& element, const CssBlock& block);
	const CssBox* FindAncestor(const CssBox& box, const CssBlockSelectorItem& step);
	void SpendOnInheritedValues(const CssBox& box);

	const CssParser& cssParser;
	CssData& cssData;
	WorkBudget budget;
};

} // namespace velmora::Html
