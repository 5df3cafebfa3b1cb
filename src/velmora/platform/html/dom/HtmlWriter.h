#pragma once

#include "velmora/platform/html/WorkBudget.h"
#include "velmora/platform/html/css/CssBlock.h"

#include <unordered_set>

namespace velmora::Html {

class CssBox;
class HtmlContainerInt;

enum class HtmlGenerationStyle {
	None, // original attributes, no styles
	Inline, // all matching rules are merged into the style attributes
	InHeader, // original attributes, with the stylesheet after the opening html tag
};

// Serializes a box tree as HTML, either completely or only the selection, marked with the fragment comments of the
// clipboard format.
class HtmlWriter {
public:
	HtmlWriter(const HtmlContainerInt& container, HtmlGenerationStyle style) : container(container), style(style) {}

	// Call it only once. With inline styles, rules are repeated for every element; throws PageTooComplexException when
	// the output becomes too large.
	std::string GenerateHtml(const CssBox& root, bool onlySelected);

private:
	bool CollectSelectedBoxes(const CssBox& box);
	const CssBox* GetSelectionRoot(const CssBox& root) const;

	void WriteHtml(const CssBox& box);
	void WriteHtmlTag(const CssBox& element);
	void WriteStylesheet();
	CssProperties InlineStylesOf(const CssBox& element);

	const HtmlContainerInt& container;
	const HtmlGenerationStyle style;
	WorkBudget budget;
	std::string html;
	std::unordered_set<const CssBox*> selectedBoxes;
	std::vector<const CssBox*> pendingBoxes; // elements without words; they are selected if a selected word follows
	const CssBox* selectionRoot = nullptr; // null: write everything
};

} // namespace velmora::Html
