#include "platform/html/dom/DomParser.h"

#include "base/text/Text.h"
#include "platform/html/css/DefaultStyleSheet.h"
#include "platform/html/dom/HtmlParser.h"
#include "platform/html/dom/StyleCascade.h"

namespace Velmora::Html {

namespace {

// White space counts between inline neighbours, and at the edge of an inline parent.
bool IsSignificant(const CssBox& run, const CssBox& parent, const CssBox* previous, const CssBox* next) {
	if (!IsBlank(*run.text()) || run.preservesWhiteSpace() || (!previous && !next)) return true;
	return (previous ? previous : &parent)->isInline() && (next ? next : &parent)->isInline();
}

void CorrectTextBoxes(CssBox& box) {
	CssBox::Children children = box.TakeBoxes();
	const CssBox* next = nullptr;
	for (std::size_t index = children.size(); index-- > 0;) {
		std::unique_ptr<CssBox>& child = children[index];
		const CssBox* previous = index > 0 ? children[index - 1].get() : nullptr;
		if (!child->text())
			CorrectTextBoxes(*child);
		else if (IsSignificant(*child, box, previous, next))
			child->ParseToWords();
		else
			child.reset();
		if (child) next = child.get();
	}
	for (auto& child : children) {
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
	CssData cssData = cssParser.ParseStyleSheet(DefaultStyleSheet);
	return DomParser(cssParser).GenerateCssTree(html, cssData, media);
}

} // namespace Velmora::Html
