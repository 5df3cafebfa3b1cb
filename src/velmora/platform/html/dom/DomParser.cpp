#include "velmora/platform/html/dom/DomParser.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/html/css/DefaultStyleSheet.h"
#include "velmora/platform/html/dom/HtmlParser.h"
#include "velmora/platform/html/dom/StyleCascade.h"

namespace velmora::Html {

namespace {

// White space is significant only between inline boxes and at the edge of an inline parent.
bool IsSignificant(const CssBox& run, const CssBox& parent, const CssBox* previous, const CssBox* next) {
	if (!IsBlank(*run.text()) || run.preservesWhiteSpace() || (!previous && !next)) return true;
	return (previous ? previous : &parent)->isInline() && (next ? next : &parent)->isInline();
}

// Goes backwards, so that a box's next sibling has already been decided.
void CorrectTextBoxes(CssBox& box) {
	const CssBox::Children& children = box.boxes();
	std::vector<std::size_t> dropped;
	const CssBox* next = nullptr;
	for (std::size_t index = children.size(); index-- > 0;) {
		CssBox& child = *children[index];
		if (child.text() && !IsSignificant(child, box, index > 0 ? children[index - 1].get() : nullptr, next)) {
			dropped.push_back(index);
			continue;
		}
		child.text() ? child.ParseToWords() : CorrectTextBoxes(child);
		next = &child;
	}
	if (dropped.empty()) return;
	CssBox::Children all = box.TakeBoxes();
	for (const std::size_t index : dropped) all[index].reset();
	for (auto& child : all) {
		if (child) box.Append(std::move(child));
	}
}

} // namespace

std::unique_ptr<CssBox> DomParser::GenerateCssTree(
	std::string_view html, CssData& cssData, std::string_view media, IBoxContainer* container) const {
	auto root = HtmlParser::ParseDocument(html, std::make_shared<BoxDocument>(cssParser.valueParser(), container));
	StyleCascade cascade(cssParser, cssData);
	cascade.CascadeParseStyles(*root, media);
	cascade.CascadeApplyStyles(*root);
	CorrectTextBoxes(*root);
	return root;
}

std::unique_ptr<CssBox> ParsePage(std::string_view html, Viewport viewport, std::string_view media) {
	const CssParser cssParser(nullptr, viewport);
	// Static, since it is the same for every page and viewport.
	static const CssData defaults = cssParser.ParseStyleSheet(DefaultStyleSheet);
	CssData cssData = defaults;
	return DomParser(cssParser).GenerateCssTree(html, cssData, media);
}

} // namespace velmora::Html
