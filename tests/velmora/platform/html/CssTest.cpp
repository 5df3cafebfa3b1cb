#include "velmora/platform/html/css/CssDeclarations.h"
#include "velmora/platform/html/css/CssLength.h"
#include "velmora/platform/html/css/CssParser.h"
#include "velmora/platform/html/text/HtmlUtils.h"
#include "velmora/platform/html/text/ListNumbering.h"

#include <gtest/gtest.h>

namespace velmora::Html {

namespace {

const CssParser Parser(nullptr, {1080, 1920});
const CssValueParser& Values = Parser.valueParser();

std::string TextOf(const CssProperties& properties) {
	std::string text;
	for (const auto& [name, value] : properties) text += name + "=" + value + ";";
	return text;
}

// Every rule of the media "all", as "key<step:hover{...}".
std::string RulesOf(std::string_view sheet, std::string_view media = "all") {
	CssData data;
	WorkBudget budget;
	Parser.ParseStyleSheet(data, sheet, media, budget);
	std::string text;
	for (const auto& [key, blocks] : data.mediaBlocks().At("all")) {
		for (const CssBlock& block : blocks) {
			text += key;
			for (const auto& step : block.selectors) text += (step.directParent ? "<<" : "<") + step.className;
			text += (block.hover ? ":hover{" : "{") + TextOf(block.properties) + "}";
		}
	}
	return text;
}

TEST(Css, LengthsResolveToPixels) {
	const std::pair<const char*, double> cases[] = {{"", 0}, {"10", 0}, {"50vw", 500}, {"10vh", 190},
		{"12pt", 12 * 1.3333333730697632}, {"2em", 32}, {"2ex", 16}, {"50%", 150}, {"-1,000.5px", -1000.5},
		{"1e3px", 0}, {"1in", 96}, {"1cm", 37.7952766418457}, {"abcpx", 0}};
	for (const auto& [text, pixels] : cases) EXPECT_EQ(Values.ParseLength(text, {300, 16}), pixels) << text;
	EXPECT_EQ(Values.ParseLength("10", {.defaultUnit = "px"}), 10);
	EXPECT_EQ(Values.ParseLength("5px", {.fontAdjust = true}), 3.75);
}

TEST(Css, ALengthKnowsItsUnitAndItsErrors) {
	EXPECT_EQ(CssLength("50%").number(), 0.5);
	EXPECT_EQ(CssLength("12").number(), 12);
	EXPECT_EQ(CssLength("120").number(), 0);
	for (const char* wrong : {"12", "120", "3vw", "abcpx"}) EXPECT_TRUE(CssLength(wrong).hasError()) << wrong;
	EXPECT_EQ(CssLength("2em").ConvertEmToPixels(14.6).ToText(), "29.2px");
	EXPECT_THROW(CssLength("2px").ConvertEmToPoints(11), InvalidOperationException);
}

TEST(Css, Colors) {
	const std::tuple<const char*, std::uint32_t, bool> cases[] = {{"#f80", 0xFFFF8800, true},
		{"#01aB02", 0xFF01AB02, true}, {"#ffff", 0, false}, {"RGB( 10, 20, 30)", 0xFF0A141E, true},
		{"rgb(10 ,20,30)", 0, false}, {"rgb(0,0,0)", 0xFF000000, false}, {"rgb(99999999999,0,0)", 0xFF000000, false},
		{"rgba(255,0,0,128)", 0x80FF0000, true}, {"rgba(255,0,0,0.5)", 0x00FF0000, true}, {"red", 0xFF000000, false}};
	for (const auto& [text, color, isValid] : cases) {
		EXPECT_EQ(Values.GetActualColor(text).value, color) << text;
		EXPECT_EQ(Values.IsColorValid(text), isValid) << text;
	}
}

TEST(Css, DeclarationsBecomeLonghands) {
	const std::pair<const char*, const char*> cases[] = {
		{"color:#F00;Width:10PX", "color=#f00;width=10px;"},
		{"width: 10; height: auto; color: red; top:; left", "height=auto;"},
		{"color: #ff0000 !important", "color=#ff0000;"},
		{"background-image: URL( 'Img/A.png' )", "background-image=Img/A.png;"},
		{"content:url('');background-image:url()", "content=';background-image=url();"},
		{"content:url(data:image/png;base64,AA);top:0", "content=data:image/png;base64,AA;top=0;"},
		{"margin: 1px 2px 3px", "margin-left=2px;margin-top=1px;margin-right=2px;margin-bottom=3px;"},
		{"padding: 1px 2px 3px 4px 5px", ""},
		{"font: italic bolder 12px/14px 'Open Sans', serif",
			"font-family=open sans;font-style=italic;font-weight=bold;font-size=12px;line-height=14px;"},
		{"font: x-large a", "font-family=a;font-size=x-large;"},
		{"font: 12px/1.5 Arial", ""},
		{"font-family: ',\"", "font-family=inherit;"},
		{"border-top: rgb(10,20,30) dotted .5em",
			"border-top-width=.5em;border-top-style=dotted;border-top-color=rgb(10,20,30);"},
		{"border: thin",
			"border-left-width=thin;border-top-width=thin;border-right-width=thin;border-bottom-width=thin;"},
		{"text-shadow: none, 1px 2px #000",
			"text-shadow-right-x=1px;text-shadow-right-y=2px;text-shadow-right-color=#000;"},
	};
	for (const auto& [text, longhands] : cases) {
		EXPECT_EQ(TextOf(CssDeclarations::ParseCssBlockProperties(text, Values)), longhands) << text;
	}
}

TEST(Css, SheetsBecomeRules) {
	const std::pair<const char*, const char*> cases[] = {
		{"/* x */p{a:1}/* q{a:1}", "p{a=1;}"},
		{"p{a:1;b:1}P{a:2}", "p{a=2;b=1;}"},
		{"ul > li a{a:1} a{b:2}", "a{b=2;}a<li<<ul{a=1;}"},
		{"a:link{a:1} div a:hover{b:1} a:visited{c:1} :focus{d:1} a:hover span{e:1}", "a{a=1;}a<div:hover{b=1;}"},
		{"<!-- h1, , h2 {x:y} }} -->p{x:y}", "h1{x=y;}h2{x=y;}p{x=y;}"},
		{"@media print { p{a:2} } p{a:1}", "p{a=2;}"},
		{"p{a:1} @media print { q{a:2}", "p{a=1;}"},
		{"@supports x { p{a:1} }", "p{a=1;}"},
		{"@supports x { p{a:1}}q{a:2}", "p{a=1;}q{a=2;}"},
	};
	for (const auto& [sheet, rules] : cases) EXPECT_EQ(RulesOf(sheet), rules) << sheet;
}

TEST(Css, OnlyTheBlocksOfTheOrientationAreRead) {
	const char* sheet = "@media (orientation: portrait){ .t{top:1px} } @media (orientation:landscape){ .t{top:2px} }";
	EXPECT_EQ(RulesOf(sheet, "portrait"), ".t{top=1px;}");
	EXPECT_EQ(RulesOf(sheet, "landscape"), "");
}

TEST(HtmlText, CharacterReferences) {
	const std::pair<const char*, const char*> cases[] = {{"&#65;&#x42;&#X43", "ABC"},
		{"a&#55296;&#99999999999;b", "ab"}, {"&Alpha;&alpha;&thetasym;", "Ααϑ"}, {"&NBSP;&nbsp;&zwj;", "&NBSP; &zwj;"},
		{"&amp;lt;", "&lt;"}, {"&#&", "&#&"}};
	for (const auto& [text, decoded] : cases) EXPECT_EQ(HtmlUtils::DecodeHtml(text), decoded);
	EXPECT_EQ(HtmlUtils::EncodeHtml("<\"&\">"), "&lt;&quot;&amp;&quot;&gt;");
}

TEST(HtmlText, ListMarkers) {
	const std::tuple<const char*, int, const char*> cases[] = {{"DISC", 1, "•"}, {"decimal-leading-zero", 7, "07."},
		{"lower-roman", 1994, "mcmxciv."}, {"upper-roman", 9000, "M(X)."}, {"upper-roman", 10000, "10000."},
		{"upper-roman", -4, "."}, {"lower-greek", 18, "σ."}, {"lower-greek", 576, "ψω."}, {"lower-latin", 703, "aaa."},
		{"unknown", 28, "AB."}, {"hebrew", 1234, "רלד."}, {"armenian", 2024, "ԻԴ."}, {"georgian", 20, "\u10D9."},
		{"katakana", 49, "アア."}, {"katakana", 97, "イア."}, {"hiragana-iroha", 48, "ん."}};
	for (const auto& [style, number, text] : cases) EXPECT_EQ(ListMarkerText(number, style), text) << style;
}

} // namespace

} // namespace velmora::Html
