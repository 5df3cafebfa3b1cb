/*
 * Maps presentational attributes to CSS properties through two lookup tables and a few special
 * cases; other attributes change nothing. When two attributes set the same property, the later one
 * wins. A border on a table and cellpadding also write to the cells below the element.
 * StyleCascade visits cells after their table, so a cell's own declarations override these values.
 */
#include "velmora/platform/html/dom/PresentationalAttributes.h"

#include "velmora/platform/html/WorkBudget.h"
#include "velmora/platform/html/boxes/CssBox.h"
#include "velmora/platform/html/css/CssDeclarations.h"
#include "velmora/platform/html/css/CssLength.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

namespace {

using enum CssProperty;

constexpr std::pair<std::string_view, CssProperty> KeywordAttributes[] = {{"valign", VerticalAlign},
	{"background", BackgroundImage}, {"bgcolor", BackgroundColor}, {"color", Color}, {"dir", Direction}};
// An attribute may have several entries: hspace sets both the left and the right margin. The loop
// in TranslateAttribute must therefore not stop at the first match.
constexpr std::pair<std::string_view, CssProperty> LengthAttributes[] = {{"cellspacing", BorderSpacing},
	{"width", Width}, {"height", Height}, {"max-width", MaxWidth}, {"max-height", MaxHeight}, {"hspace", MarginLeft},
	{"hspace", MarginRight}, {"vspace", MarginTop}, {"vspace", MarginBottom}};

// Values that are no CSS length are taken as pixels.
std::string TranslateLength(const std::string& value) { return CssLength(value).hasError() ? value + "px" : value; }

// Cells are children of rows, or of rows in row groups. At the upper level only "td" is recognized.
void SetForAllCells(CssBox& table, CssProperty top, std::string_view value, WorkBudget& budget) {
	// Charged per cell, because one attribute on a large table causes as many writes as there are
	// cells.
	const auto set = [&](CssBox& cell) {
		budget.SpendOnText(value.size());
		cell.SetAllSides(top, value);
	};
	// For a td directly in a tr, the grandchild is the cell. With a tbody in between, the
	// grandchild is the tr, and all its children are set, whatever their tag.
	for (const auto& child : table.boxes()) {
		for (const auto& grandchild : child->boxes()) {
			if (grandchild->IsElement("td"))
				set(*grandchild);
			else
				for (const auto& cell : grandchild->boxes()) set(*cell);
		}
	}
}

// For a table, the value sets only the outer width: with 5, the cells still get solid sides of
// 1px. With 0, the table gets no solid style and its cells are left alone.
void TranslateBorder(CssBox& element, const std::string& value, WorkBudget& budget) {
	const bool isTable = element.IsElement("table");
	if (!isTable || !IsAnyOf(value, {"", "0"})) element.SetAllSides(BorderTopStyle, "solid");
	element.SetAllSides(BorderTopWidth, TranslateLength(value));
	if (!isTable || value == "0") return;
	SetForAllCells(element, BorderTopStyle, "solid", budget);
	SetForAllCells(element, BorderTopWidth, "1px", budget);
}

void TranslateAttribute(CssBox& element, const std::string& name, const std::string& value, WorkBudget& budget) {
	for (const auto& [attribute, property] : KeywordAttributes) {
		if (name == attribute) element.Set(property, Lower(value));
	}
	for (const auto& [attribute, property] : LengthAttributes) {
		if (name == attribute) element.Set(property, TranslateLength(value));
	}
	if (name == "align") {
		// Other values, such as top, are taken as a vertical alignment.
		element.Set(IsAnyOf(value, {"left", "center", "right", "justify"}) ? TextAlign : VerticalAlign, Lower(value));
	}
	if (name == "bordercolor") element.SetAllSides(BorderTopColor, Lower(value));
	if (name == "border") TranslateBorder(element, value, budget);
	if (name == "cellpadding") SetForAllCells(element, PaddingTop, TranslateLength(value), budget);
	if (name == "size" && element.IsElement("hr")) element.Set(Height, TranslateLength(value));
	if (name == "size" && element.IsElement("font")) element.Set(FontSize, value);
	if (name == "face") element.Set(FontFamily, CssDeclarations::ParseFontFamily(value));
	if (name == "nowrap") element.Set(WhiteSpace, "nowrap");
}

} // namespace

// The element must have a tag, which StyleElement's caller checks.
void TranslateAttributes(CssBox& element, WorkBudget& budget) {
	for (const auto& [name, value] : element.htmlTag()->attributes()) TranslateAttribute(element, name, value, budget);
}

} // namespace velmora::Html
