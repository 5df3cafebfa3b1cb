/*
 * Stores a box's properties as interned strings in a table that boxes can share, and computes
 * lengths, colours and fonts from them on demand. Set normalizes some values and writes through
 * Store, which copies a shared table before changing it. Getters take the text from the table,
 * resolve it with the document's values and mostly keep the result. Font sizes and text shadows
 * also depend on ancestors, reached through GetParent. The font is never recalculated, so a box
 * and its ancestors need their font properties before actualFont is called.
 */
#include "velmora/platform/html/boxes/CssBoxProperties.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/html/css/CssLength.h"
#include "velmora/platform/html/drawing/RAdapter.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

namespace {

// In points. Also stands in for an unusable font size, and for the parent's size where there is no
// parent.
constexpr double MediumFontSize = 11;
constexpr double RelativeFontStep = 2;
constexpr std::pair<std::string_view, double> FontSizeKeywords[] = {{"medium", MediumFontSize}, {"xx-small", 7},
	{"x-small", 8}, {"small", 9}, {"large", 13}, {"x-large", 14}, {"xx-large", 15}};
// An empty width counts as "medium", so a border with a style but no width is 2 wide.
constexpr std::pair<std::string_view, double> BorderWidthKeywords[] = {
	{"", 2}, {"thin", 1}, {"medium", 2}, {"thick", 4}};
constexpr float LineHeightFactor = 0.9f;

std::size_t IndexOf(CssProperty property) { return static_cast<std::size_t>(property); }

// Relies on the four sides being adjacent in the enum, with top first and left last.
bool IsSideOf(CssProperty property, CssProperty top) {
	return property >= top && property <= OfSide(top, Border::Left);
}

std::optional<double> FindKeyword(
	std::span<const std::pair<std::string_view, double>> keywords, std::string_view text) {
	for (const auto& [keyword, value] : keywords) {
		if (keyword == text) return value;
	}
	return std::nullopt;
}

std::optional<RTextShadow> OwnTextShadow(const CssBoxProperties& box) {
	const auto hasColor = [&](Border side) { return !IsBlank(box[OfSide(CssProperty::TextShadowTopColor, side)]); };
	const auto offset = [&](CssProperty top, Border side) {
		return static_cast<float>(CssValueParser::ParseBareNumber(box[OfSide(top, side)]));
	};
	// The top colour decides whether there is a shadow at all. Colours on other sides alone have
	// no effect.
	if (!hasColor(Border::Top)) return std::nullopt;
	const std::string color(box[CssProperty::TextShadowTopColor]);
	if (!std::ranges::all_of(AllBorders, hasColor)) {
		return RTextShadow{false, color, offset(CssProperty::TextShadowTopX, Border::Top),
			offset(CssProperty::TextShadowTopY, Border::Top)};
	}
	// Four shadows form an outline. The left one's offsets are ignored.
	float width = 0;
	// Starting from 0, negative offsets have no influence: -3, 1 and 2 give a width of 2.
	for (const Border side : {Border::Top, Border::Right, Border::Bottom}) {
		width = std::max({width, offset(CssProperty::TextShadowTopX, side), offset(CssProperty::TextShadowTopY, side)});
	}
	return RTextShadow{true, color, width, width};
}

} // namespace

// Starts with the document's initial style, without a copy until a property changes. It is read
// through the member, since the parameter has been moved from by then.
CssBoxProperties::CssBoxProperties(std::shared_ptr<BoxDocument> document)
	: document_(std::move(document)), style(document_->initialStyle()) {}

void CssBoxProperties::Set(CssProperty property, std::string_view value) {
	using enum CssProperty;
	if (property == FontSize) return Store(property, NormalizeFontSize(value));
	if (property == LineHeight || property == TextIndent || property == WordSpacing) {
		return Store(property, NormalizeToPixels(property, value));
	}
	Store(property, value);
	if (property == CornerRadius) SpreadCornerRadius(value);
	// location() calculates a fixed box's location only while it is empty, so a change of "left"
	// or "top" must update it here.
	if ((property == Left || property == Top) && position() == "fixed") location_ = GetActualLocation();

	// Without computed values there is nothing to reset. Calling actual() instead would allocate
	// them for boxes that are only styled.
	if (!actual_) return;
	if (IsSideOf(property, PaddingTop) || IsSideOf(property, BorderTopWidth))
		actual_->lengths[IndexOf(property)].reset();
	if (IsSideOf(property, BorderTopColor) || property == Color) actual_->colors[IndexOf(property)].reset();
}

void CssBoxProperties::SetAllSides(CssProperty top, std::string_view value) {
	for (const Border side : AllBorders) Set(OfSide(top, side), value);
}

void CssBoxProperties::SetPropertyValue(std::string_view name, std::string_view value) {
	if (const auto property = FindCssProperty(name)) Set(*property, value);
}

std::optional<std::string_view> CssBoxProperties::GetPropertyValue(std::string_view name) const {
	const auto property = FindCssProperty(name);
	// Hides all properties from this one to the end of the enum, so a new property must be placed
	// before it to be readable by name. A known property without a value yields an empty text, not
	// nullopt.
	if (!property || *property >= CssProperty::TextShadowTopX) return std::nullopt;
	return (*this)[*property];
}

void CssBoxProperties::InheritStyle(const CssBoxProperties& from, bool everything) {
	const Inheritance least = everything ? Inheritance::WithEverything : Inheritance::Always;
	for (const CssPropertyInfo& info : AllCssProperties()) {
		// Compares levels by their order in the enum. The strings are taken over without interning
		// them again, which requires both boxes to have the same document.
		if (info.inheritance >= least) StoreInterned(info.property, *(*from.style)[IndexOf(info.property)]);
	}
}

// Const because getters also write: actualMargin replaces "auto", and MakeFont fills in a missing
// family and size.
void CssBoxProperties::Store(CssProperty property, std::string_view value) const {
	StoreInterned(property, document_->Intern(value));
}

void CssBoxProperties::StoreInterned(CssProperty property, const std::string& value) const {
	// The table holds addresses of interned strings, so comparing addresses is enough. Setting the
	// current value again keeps the table shared.
	if ((*style)[IndexOf(property)] == &value) return;
	// Other boxes may use the same table and must not see the change.
	if (style.use_count() > 1) style = std::make_shared<StyleValues>(*style);
	(*style)[IndexOf(property)] = &value;
}

// Converts ems to points immediately. Otherwise every descendant that inherits the value would multiply it again.
std::string CssBoxProperties::NormalizeFontSize(std::string_view value) const {
	const std::vector<std::string_view> lengths = CssLength::FindAll(value);
	// Keywords such as "larger" contain no length and stay as they are, until FontSizeInPoints
	// resolves them.
	if (lengths.empty()) return std::string(value);
	const CssLength length(lengths.front());
	if (length.hasError()) return "medium";
	if (length.unit() != CssUnit::Ems || !GetParent()) return length.ToText();
	// With a parent font of 12 points, "2em" is stored as 24 points.
	return length.ConvertEmToPoints(GetParent()->actualFont().size()).ToText();
}

// The font is not cached here, since other font declarations of this box may follow.
std::string CssBoxProperties::NormalizeToPixels(CssProperty property, std::string_view value) const {
	const bool hasFontMetrics = document_->values.adapter() != nullptr;
	// Without font metrics, ems cannot be converted, so the text is kept as written.
	if (!hasFontMetrics) return std::string(value);
	if (property == CssProperty::LineHeight) {
		return Format("{0}px", document_->values.ParseLength(value, {size.height, MakeFont()->height(), "em"}));
	}
	const CssLength length(value);
	// Only valid em values are converted. Anything else, such as "normal" or "5px", is kept and
	// resolved by the getters.
	if (length.unit() != CssUnit::Ems || length.hasError()) return std::string(value);
	return length.ConvertEmToPixels(MakeFont()->height()).ToText();
}

// The values are in the order north-east, north-west, south-east, south-west, unlike in "border-radius".
void CssBoxProperties::SpreadCornerRadius(std::string_view value) {
	using enum CssProperty;
	constexpr CssProperty corners[] = {CornerNeRadius, CornerNwRadius, CornerSeRadius, CornerSwRadius};
	std::vector<std::string_view> radii = CssLength::FindAll(value);
	// With too many radii, the whole value is ignored and the corners keep theirs.
	if (radii.size() > std::size(corners)) return;
	// "5px 9px" sets both northern corners to 5px and both southern ones to 9px. A single radius
	// is both front and back, so it applies to all four. Three radii leave the south-west corner
	// unchanged.
	if (radii.size() == 1 || radii.size() == 2) radii = {radii.front(), radii.front(), radii.back(), radii.back()};
	for (std::size_t corner = 0; corner < radii.size(); ++corner) Store(corners[corner], radii[corner]);
}

RPoint CssBoxProperties::location() const {
	// An empty location means that it was not calculated yet.
	if (location_.isEmpty() && position() == "fixed") location_ = GetActualLocation();
	return location_;
}

RPoint CssBoxProperties::GetActualLocation() const {
	// Without a container there is no page size to resolve percentages against.
	if (!document_->container) return {};
	const RSize page = document_->container->pageSize();
	// A font made here is used once and not kept, since Set can call this while the box is still
	// being styled.
	const double em = (font ? font : MakeFont())->height();
	return {document_->values.ParseLength((*this)[CssProperty::Left], {page.width, em}),
		document_->values.ParseLength((*this)[CssProperty::Top], {page.height, em})};
}

const RFont& CssBoxProperties::actualFont() const {
	if (font) return *font;
	font = MakeFont();
	ShareStyle(); // the style has changed if the default font family was set
	return *font;
}

RFontStyle CssBoxProperties::actualFontStyle() const {
	const bool isItalic = IsAnyOf((*this)[CssProperty::FontStyle], {"italic", "oblique"});
	const bool isBold = !IsAnyOf((*this)[CssProperty::FontWeight], {"normal", "lighter", "", "inherit"});
	return (isItalic ? RFontStyle::Italic : RFontStyle::Regular) | (isBold ? RFontStyle::Bold : RFontStyle::Regular);
}

std::shared_ptr<RFont> CssBoxProperties::MakeFont() const {
	if ((*this)[CssProperty::FontFamily].empty()) Store(CssProperty::FontFamily, "default");
	if ((*this)[CssProperty::FontSize].empty()) Store(CssProperty::FontSize, Format("{0}pt", MediumFontSize));
	auto points = static_cast<float>(FontSizeInPoints());
	// NaN passes the first comparison, hence the second test. A size of 0.5 or infinity becomes 11
	// points.
	if (points <= 1 || !std::isfinite(points)) points = MediumFontSize;

	const std::string_view family = (*this)[CssProperty::FontFamily];
	if (RAdapter* adapter = document_->values.adapter()) return adapter->GetFont(family, points, actualFontStyle());
	return std::make_shared<RFontImpl>(std::string(family), points, actualFontStyle());
}

double CssBoxProperties::FontSizeInPoints() const {
	// Creates and caches the fonts of all ancestors up to the root, as each needs its parent's
	// size.
	const double parentSize = GetParent() ? GetParent()->actualFont().size() : MediumFontSize;
	const std::string_view text = (*this)[CssProperty::FontSize];
	if (const auto points = FindKeyword(FontSizeKeywords, text)) return *points;
	if (text == "smaller") return parentSize - RelativeFontStep;
	if (text == "larger") return parentSize + RelativeFontStep;
	// Percentages and ems both refer to the parent: under 12 points, "150%" gives 18.
	return document_->values.ParseLength(
		text, {.hundredPercent = parentSize, .em = parentSize, .fontAdjust = true, .returnPoints = true});
}

std::optional<RTextShadow> CssBoxProperties::textShadows() const {
	for (const CssBoxProperties* box = this; box; box = box->GetParent()) {
		if (auto shadow = OwnTextShadow(*box)) return shadow;
	}
	return std::nullopt;
}

CssBoxProperties::ActualValues& CssBoxProperties::actual() const {
	if (!actual_) actual_ = std::make_unique<ActualValues>();
	return *actual_;
}

double CssBoxProperties::ResolveLength(std::string_view length, double hundredPercent) const {
	// Asking for the em height creates and caches the font, so it is done only for units that need
	// it.
	const bool needsFont = length.ends_with("em") || length.ends_with("ex");
	return document_->values.ParseLength(length, {hundredPercent, needsFont ? GetEmHeight() : 0});
}

// The base counts only in the call that fills the cache: "50%" of 200 gives 100, and a later call
// with 300 still returns 100.
double CssBoxProperties::CachedLength(CssProperty property, double hundredPercent) const {
	std::optional<double>& length = actual().lengths[IndexOf(property)];
	if (!length) length = ResolveLength((*this)[property], hundredPercent);
	return *length;
}

double CssBoxProperties::actualMargin(Border side) const {
	const CssProperty property = OfSide(CssProperty::MarginTop, side);
	// Written back to the style, so code that treats "auto" specially must read the property
	// before this call.
	if ((*this)[property] == "auto") Store(property, "0");
	if ((*this)[property].ends_with('%')) return ResolveLength((*this)[property], size.width);
	return CachedLength(property, size.width);
}

double CssBoxProperties::actualPadding(Border side) const {
	return CachedLength(OfSide(CssProperty::PaddingTop, side), size.width);
}

double CssBoxProperties::actualBorderWidth(Border side) const {
	const CssProperty property = OfSide(CssProperty::BorderTopWidth, side);
	std::optional<double>& width = actual().lengths[IndexOf(property)];
	if (width) return *width;
	const bool hasBorder = !IsAnyOf((*this)[OfSide(CssProperty::BorderTopStyle, side)], {"", "none"});
	// Without a style the border has no width, whatever "border-width" says. FindKeyword returns
	// nullopt for a length such as "3px", which the next step then resolves without its sign.
	width = hasBorder ? FindKeyword(BorderWidthKeywords, (*this)[property]) : 0.0;
	if (!width) width = std::abs(ResolveLength((*this)[property], 1));
	return *width;
}

CornerRadii CssBoxProperties::actualCorners() const {
	// The base is 0, so radii in percent come to 0.
	return {CachedLength(CssProperty::CornerNwRadius, 0), CachedLength(CssProperty::CornerNeRadius, 0),
		CachedLength(CssProperty::CornerSeRadius, 0), CachedLength(CssProperty::CornerSwRadius, 0)};
}

double CssBoxProperties::actualLineHeight() const {
	// The cache holds the full height and the factor is applied at each call: "20px" gives about
	// 18.
	return LineHeightFactor * CachedLength(CssProperty::LineHeight, size.height);
}

RSize CssBoxProperties::actualBorderSpacing() const {
	std::optional<RSize>& spacing = actual().borderSpacing;
	if (spacing) return *spacing;
	std::vector<std::string_view> lengths = CssLength::FindAll((*this)[CssProperty::BorderSpacing]);
	// A single length applies to both directions, and without any the spacing is 0. Set does not
	// clear this cache, so the property must be final before the first call.
	if (lengths.size() < 2) lengths.resize(2, lengths.empty() ? "0" : lengths.front());
	return spacing.emplace(ResolveLength(lengths[0], 1), ResolveLength(lengths[1], 1));
}

double CssBoxProperties::actualBackgroundGradientAngle() const {
	return CssValueParser::ParseNumber((*this)[CssProperty::BackgroundGradientAngle], 360);
}

RColor CssBoxProperties::actualColor(CssProperty property) const {
	std::optional<RColor>& color = actual().colors[IndexOf(property)];
	if (!color) color = document_->values.GetActualColor((*this)[property]);
	return *color;
}

// The word spacing is added twice, the first time with pixels interpreted as points. Existing pages rely on this.
void CssBoxProperties::MeasureWordSpacing(RGraphics& graphics) {
	// Measured once per box. Later changes of "word-spacing" have no effect.
	if (wordSpacing) return;
	double width = actualFont().GetWhitespaceWidth(graphics);
	const std::string_view extra = (*this)[CssProperty::WordSpacing];
	if (extra != "normal") {
		width += document_->values.ParseLength(extra, {.em = GetEmHeight(), .fontAdjust = true});
		const std::vector<std::string_view> lengths = CssLength::FindAll(extra);
		if (!lengths.empty()) width += ResolveLength(lengths.front(), 1);
	}
	wordSpacing = width;
}

} // namespace velmora::Html
