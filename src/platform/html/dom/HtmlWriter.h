#pragma once

#include "platform/html/WorkBudget.h"
#include "platform/html/css/CssBlock.h"

#include <unordered_set>

namespace Velmora::Html {

class CssBox;
class HtmlContainerInt;

enum class HtmlGenerationStyle {
	None,     // attributes as they are, no styles
	Inline,   // tag rules, class rules and the style attribute merged into one style attribute
	InHeader, // attributes as they are, and the whole stylesheet after the opening html tag
};

// Serializes a box tree as HTML: all of it, or what is selected, between the fragment comments that clipboards expect.
class HtmlWriter {
public:
	HtmlWriter(const HtmlContainerInt& container, HtmlGenerationStyle style) : container(container), style(style) {}

	// Once for each writer. Inline styles repeat a rule for every element: PageTooComplexException when that is too
	// much.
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
	std::vector<const CssBox*> pendingBoxes; // elements without words, inside the selection if a selected word follows
	const CssBox* selectionRoot = nullptr; // null: everything is written
};

} // namespace Velmora::Html
