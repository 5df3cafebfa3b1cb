/*
 * Turns a box tree back into HTML text by walking it depth-first and appending to one string. For
 * a selection, a first pass collects the boxes to keep and a second step picks the element that
 * gets the fragment comments. Both must finish before writing starts, because WriteHtml reads
 * their results to skip elements and words. With inline styles, the merged rules are computed anew
 * for each opening tag, and that work is charged to the budget.
 */
#include "velmora/platform/html/dom/HtmlWriter.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/html/HtmlContainerInt.h"
#include "velmora/platform/html/drawing/RAdapter.h"
#include "velmora/platform/html/interaction/SelectedText.h"
#include "velmora/platform/html/text/HtmlUtils.h"

namespace velmora::Html {

namespace {

// Searches the whole subtree, because untagged boxes may lie between an element and the elements
// nested in it. The box itself is not tested.
bool ContainsNamedBox(const CssBox& box) {
	return std::ranges::any_of(
		box.boxes(), [](const auto& child) { return child->htmlTag() || ContainsNamedBox(*child); });
}

// Links to "property" and "method" refer to objects of the host and are useless elsewhere.
bool IsHostLink(const CssBox& box) {
	return box.IsElement("link") && (box.hrefLink().starts_with("property") || box.hrefLink().starts_with("method"));
}

// One default block with the same value is enough to drop a declaration, and case is ignored. If a
// default block has display: block, a merged display: BLOCK is left out and display: inline is
// kept.
CssProperties StripDefaultStyles(const CssProperties& styles, const CssData::Blocks& defaults) {
	CssProperties differing;
	for (const auto& [name, value] : styles) {
		const bool isDefault = std::ranges::any_of(defaults, [&](const CssBlock& block) {
			const std::string* defaultValue = block.properties.Find(name);
			return defaultValue && EqualsIgnoreCase(*defaultValue, value);
		});
		if (!isDefault) differing.Set(name, value);
	}
	return differing;
}

} // namespace

std::string HtmlWriter::GenerateHtml(const CssBox& root, bool onlySelected) {
	if (onlySelected) {
		CollectSelectedBoxes(root);
		// GetSelectionRoot returns at least the root, so filtering is on even when no word is
		// selected, and no element is written then.
		selectionRoot = GetSelectionRoot(root);
	}
	WriteHtml(root);
	return std::move(html);
}

bool HtmlWriter::CollectSelectedBoxes(const CssBox& box) {
	bool isSelected = std::ranges::any_of(box.words(), &CssRect::isSelected);
	if (isSelected) {
		// A selected word shows that the elements waiting since the previous one lie inside the
		// selection, such as a br between two selected lines. Elements that start after the last
		// selected word stay out.
		selectedBoxes.insert(pendingBoxes.begin(), pendingBoxes.end());
		pendingBoxes.clear();
	}
	// The call stands before the || so that the remaining children are still visited once a
	// selected word has been found.
	for (const auto& child : box.boxes()) isSelected = CollectSelectedBoxes(*child) || isSelected;
	if (isSelected) selectedBoxes.insert(&box);
	if (box.htmlTag() && !selectedBoxes.empty()) pendingBoxes.push_back(&box);
	return isSelected;
}

// The innermost element that contains the whole selection, or its parent element if it contains only text.
const CssBox* HtmlWriter::GetSelectionRoot(const CssBox& root) const {
	const auto isSelected = [this](const auto& box) { return selectedBoxes.contains(box.get()); };
	const CssBox* innermost = &root;
	// Descends while exactly one child is selected; with two or more, the selection branches here.
	// If a p contains a b and only the word in the b is selected, innermost becomes the b. It has
	// no element inside, so the p is returned and the b tags stay within the fragment.
	for (const CssBox* box = &root; std::ranges::count_if(box->boxes(), isSelected) == 1;) {
		box = std::ranges::find_if(box->boxes(), isSelected)->get();
		if (box->htmlTag()) innermost = box;
	}
	const CssBox* parent = innermost->parentBox();
	return !ContainsNamedBox(*innermost) && parent && parent->htmlTag() ? parent : innermost;
}

void HtmlWriter::WriteHtml(const CssBox& box) {
	const HtmlTag* tag = box.htmlTag();
	// Untagged boxes pass even if they are not selected, since their words are filtered one by one
	// below.
	if (tag && selectionRoot && !selectedBoxes.contains(&box)) return;
	if (tag && !IsHostLink(box)) {
		WriteHtmlTag(box);
		if (&box == selectionRoot) html += "<!--StartFragment-->";
	}
	if (style == HtmlGenerationStyle::InHeader && box.IsElement("html")) WriteStylesheet();

	for (const CssRect& word : box.words()) {
		if (selectionRoot && !word.isSelected()) continue;
		html += HtmlUtils::EncodeHtml(selectionRoot ? GetSelectedWord(word, budget) : GetWordWithSpaces(word, budget));
	}
	for (const auto& child : box.boxes()) WriteHtml(*child);

	if (!tag || tag->isSingle()) return;
	if (&box == selectionRoot) html += "<!--EndFragment-->";
	html += Format("</{0}>", tag->name());
}

void HtmlWriter::WriteHtmlTag(const CssBox& element) {
	const bool isInline = style == HtmlGenerationStyle::Inline;
	html += "<" + element.htmlTag()->name();
	for (const auto& [name, value] : element.attributes()) {
		// Both are merged into the style attribute written below. Copying them as well would give
		// the tag two style attributes.
		if (isInline && (name == "style" || name == "class")) continue;
		html += Format(" {0}=\"{1}\"", name, Replace(value, "\"", "&quot;"));
	}
	std::vector<std::string> declarations;
	for (const auto& [name, value] : isInline ? InlineStylesOf(element) : CssProperties()) {
		declarations.push_back(Format("{0}: {1};", name, Replace(value, "\"", "&quot;")));
	}
	if (!declarations.empty()) html += Format(" style=\"{0}\"", Join(declarations, " "));
	html += element.htmlTag()->isSingle() ? "/>" : ">";
}

CssProperties HtmlWriter::InlineStylesOf(const CssBox& element) {
	const std::string& tagName = element.htmlTag()->name();
	CssBlock merged{tagName};
	const auto mergeRules = [&](const std::string& className) {
		for (const CssBlock& block : container.cssData().GetCssBlock(className)) {
			budget.Spend();
			for (const auto& [name, value] : block.properties) budget.SpendOnText(name.size() + value.size());
			merged.Merge(block);
		}
	};
	mergeRules(tagName);
	for (const auto& [name, value] : element.attributes()) {
		if (name == "class") mergeRules("." + value);
		if (name != "style") continue;
		if (const auto own = container.cssParser().ParseCssBlock(tagName, value)) merged.Merge(*own);
	}
	return StripDefaultStyles(merged.properties, container.adapter().defaultCssData().GetCssBlock(tagName));
}

void HtmlWriter::WriteStylesheet() {
	html += "<head>\n<style type=\"text/css\">\n";
	for (const auto& [className, blocks] : container.cssData().mediaBlocks().At(CssData::AllMedia)) {
		html += className + " { ";
		for (const CssBlock& block : blocks) {
			for (const auto& [name, value] : block.properties) html += Format("{0}: {1};", name, value);
		}
		html += " }\n";
	}
	html += "</style>\n</head>\n";
}

} // namespace velmora::Html
