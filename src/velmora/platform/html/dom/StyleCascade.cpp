/*
 * Collects the rules of style elements, then computes the properties of each box from its parent,
 * the matching rules and its own attributes. CascadeParseStyles has to run first, or the rules of
 * the page are missing when CascadeApplyStyles looks them up. Boxes are styled from the root
 * downwards, since inheritance and the value "inherit" read the finished parent. Both passes draw
 * on the same budget, which is charged for work that grows with the size of rules, values and
 * tree.
 */
#include "velmora/platform/html/dom/StyleCascade.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/html/dom/PresentationalAttributes.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

namespace {

// The display type of table elements cannot be changed by rules.
constexpr std::pair<std::string_view, std::string_view> FixedDisplays[] = {{"table", "table"}, {"tr", "table-row"},
	{"td", "table-cell"}, {"th", "table-cell"}, {"thead", "table-header-group"}, {"tbody", "table-row-group"},
	{"tfoot", "table-footer-group"}, {"caption", "table-caption"}, {"col", "table-column"},
	{"colgroup", "table-column-group"}};

// The first entry for the element's tag decides, by exact comparison: on a td, display: none is
// rejected and display: table-cell is accepted. Elements not in the list accept any display.
bool IsStyleOnElementAllowed(const CssBox& element, std::string_view name, std::string_view value) {
	if (name != "display") return true;
	for (const auto& [tagName, display] : FixedDisplays) {
		if (element.IsElement(tagName)) return value == display;
	}
	return true;
}

bool HasAttributeValue(const HtmlTag& tag, std::string_view name, std::string_view value) {
	const std::string* own = tag.attributes().Find(name);
	return own && EqualsIgnoreCase(*own, value);
}

// A class in an ancestor's selector is compared with the whole class attribute, not with each class name.
bool MatchesStep(const HtmlTag& tag, std::string_view step) {
	// On a div with class "note", the step "div.note" is cut to ".note" and matches, and "div" is
	// cut to an empty step, which matches too. On a p, "pre" is cut to "re" and fails.
	if (step.starts_with('#') && HasAttributeValue(tag, "id", step.substr(1))) return true;
	if (step.starts_with(tag.name())) step.remove_prefix(tag.name().size());
	return step.empty() || (step.starts_with('.') && HasAttributeValue(tag, "class", step.substr(1)));
}

// Text nodes draw the decorations, so they must be passed down to them.
void PassDownTextDecoration(CssBox& box) {
	// Runs before the children are styled, so a child's own rule can still replace the value. The
	// box's value is cleared last because decoration is a view of it.
	const std::string_view decoration = box[CssProperty::TextDecoration];
	if (decoration.empty() || box.text()) return;
	for (const auto& child : box.boxes()) child->Set(CssProperty::TextDecoration, decoration);
	box.Set(CssProperty::TextDecoration, "");
}

std::size_t LengthOfTextShadows(const CssBox& box) {
	std::size_t bytes = 0;
	// Takes everything from TextShadowTopX to the end. This relies on the list being in enum order
	// with the shadow properties last.
	for (const CssPropertyInfo& info : AllCssProperties().subspan(std::to_underlying(CssProperty::TextShadowTopX)))
		bytes += box[info.property].size();
	return bytes;
}

} // namespace

void StyleCascade::CascadeParseStyles(const CssBox& box, std::string_view media) {
	for (const auto& child : box.boxes()) {
		if (box.IsElement("style") && child->text()) cssParser.ParseStyleSheet(cssData, *child->text(), media, budget);
		CascadeParseStyles(*child, media);
	}
}

void StyleCascade::CascadeApplyStyles(CssBox& box, std::size_t shadowBytes) {
	if (box.parentBox()) box.InheritStyle(*box.parentBox());
	if (box.htmlTag()) StyleElement(box);
	// Must come before PassDownTextDecoration, which clears the decoration that is counted here.
	SpendOnInheritedValues(box);
	PassDownTextDecoration(box);
	box.ShareStyle();
	// Not inherited, but every descendant looks up the shadows of its ancestors.
	shadowBytes += LengthOfTextShadows(box);
	// shadowBytes is passed by value and adds up along one path only. If the root has 10 bytes and
	// a child 4, the child and its descendants without shadows are charged 14 each, but the
	// child's sibling without shadows only 10.
	budget.SpendOnText(shadowBytes);
	for (const auto& child : box.boxes()) CascadeApplyStyles(*child, shadowBytes);
}

// Inherited values are shared and cost nothing to copy, but each child has to parse them.
void StyleCascade::SpendOnInheritedValues(const CssBox& box) {
	if (box.boxes().empty()) return;
	std::size_t bytes = 0;
	for (const CssPropertyInfo& info : AllCssProperties()) {
		const bool isPassedOn = info.inheritance == Inheritance::Always || info.property == CssProperty::TextDecoration;
		if (isPassedOn) bytes += box[info.property].size();
	}
	budget.SpendOnText(bytes * box.boxes().size());
}

void StyleCascade::StyleElement(CssBox& element) {
	const HtmlTag& tag = *element.htmlTag();
	AssignCssBlocks(element, "*");
	AssignCssBlocks(element, tag.name());
	// For a p with class "a b", this looks up ".a", "p.a", ".b" and "p.b" in that order, so the
	// last name in the attribute wins.
	for (const std::string_view name : Tokenize(tag.TryGetAttribute("class"), " ")) {
		const std::string selector = std::string(".").append(name);
		AssignCssBlocks(element, selector);
		AssignCssBlocks(element, tag.name() + selector);
	}
	if (const std::string* id = tag.FindAttribute("id")) AssignCssBlocks(element, "#" + *id);
	TranslateAttributes(element, budget);
	if (const std::string* style = tag.FindAttribute("style")) {
		if (const auto block = cssParser.ParseCssBlock(tag.name(), *style)) AssignCssBlock(element, *block);
	}
}

void StyleCascade::AssignCssBlocks(CssBox& element, std::string_view className) {
	// Charged before the lookup, so that class names without any rules also cost something.
	budget.SpendOnText(className.size());
	for (const CssBlock& block : cssData.GetCssBlock(className)) {
		budget.Spend();
		if (!IsBlockAssignableToBox(element, block)) continue;
		// Hover rules are not applied here but handed to the container. A document without a
		// container ignores them.
		if (!block.hover)
			AssignCssBlock(element, block);
		else if (IBoxContainer* container = element.document()->container)
			container->AddHoverBox(element, block);
	}
}

void StyleCascade::AssignCssBlock(CssBox& element, const CssBlock& block) {
	for (const auto& [name, declared] : block.properties) {
		std::string_view value = declared;
		if (value == "inherit" && element.parentBox()) value = element.parentBox()->GetPropertyValue(name).value_or("");
		// Charged after "inherit" is resolved, so a long parent value counts in full. For color:
		// red the cost is 1 + (5 + 3) / 8 = 2.
		budget.Spend(1 + (name.size() + value.size()) / 8);
		if (IsStyleOnElementAllowed(element, name, value)) element.SetPropertyValue(name, value);
	}
}

bool StyleCascade::IsBlockAssignableToBox(const CssBox& element, const CssBlock& block) {
	// A plain rule for "a" applies only to links, so an a without href does not get it.
	const bool isForLinks = block.selectors.empty() && block.className == "a";
	if (isForLinks && element.IsElement("a")) return element.HasAttribute("href");

	const CssBox* matched = &element;
	for (const CssBlockSelectorItem& step : block.selectors) {
		// Each step continues from the ancestor matched by the previous one and takes the nearest
		// match. Earlier choices are not revisited.
		matched = FindAncestor(*matched, step);
		if (!matched) return false;
	}
	return true;
}

const CssBox* StyleCascade::FindAncestor(const CssBox& box, const CssBlockSelectorItem& step) {
	for (const CssBox* ancestor = box.parentBox(); ancestor; ancestor = ancestor->parentBox()) {
		// Untagged boxes are skipped before directParent is checked, so the nearest element counts
		// as the parent.
		if (!ancestor->htmlTag()) continue;
		budget.SpendOnText(step.className.size());
		if (MatchesStep(*ancestor->htmlTag(), step.className)) return ancestor;
		if (step.directParent) break;
	}
	return nullptr;
}

} // namespace velmora::Html
