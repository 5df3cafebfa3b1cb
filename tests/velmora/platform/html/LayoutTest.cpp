#include "velmora/platform/html/PageHost.h"
#include "velmora/platform/html/PageRendererUtils.h"

#include <gmock/gmock.h>

namespace velmora::Html {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct HtmlLayout : testing::Test, PageHost {
	// Twice, since a second layout must change nothing.
	void ExpectDrawn(std::initializer_list<std::pair<std::string, std::string>> cases) {
		for (const auto& [html, drawn] : cases) {
			EXPECT_EQ(Show(html), drawn) << html;
			EXPECT_EQ(Draw(), drawn) << "again: " << html;
			EXPECT_THAT(std::exchange(errors, {}), IsEmpty()) << html;
			EXPECT_EQ(graphics.clipDepth(), 1u);
		}
	}

	std::string BoundsOf(std::string_view id) { return Written(container.GetElementRectangle(id).value()); }
};

const std::string Table = "<table cellspacing=0 ";
const std::string Image = "<img src='data:image/x,40x30' ";

TEST_F(HtmlLayout, BlocksTakeTheirWidthAndCollapseMargins) {
	container.maxSize.width = 300;
	Show(
		"<div style='padding:10px'><div id=a style='margin:5px;height:7px'></div></div>"
		"<div id=b style='margin-top:15px;margin-bottom:10px'><div id=c style='margin-top:20px;width:50%'>x</div></div>"
		"<div id=d style='margin-top:30px'>x</div>");
	EXPECT_EQ(BoundsOf("a"), "15,15 270x7");
	EXPECT_EQ(BoundsOf("b"), "0,47 300x25");
	EXPECT_EQ(BoundsOf("c"), "0,52 150x20");
	EXPECT_EQ(BoundsOf("D"), "0,102 300x20");
	EXPECT_EQ(container.actualSize, (RSize{300, 122}));
}

TEST_F(HtmlLayout, LinesBreakAndAlign) {
	const std::string text = "aaaaaaaa bbbbbbb cccccc</div>";
	ExpectDrawn({
		{"<div>" + text, "aaaaaaaa@0,0; bbbbbbb@90,0; cccccc@0,20"},
		{"<div align=right>" + text, "aaaaaaaa@40,0; bbbbbbb@130,0; cccccc@140,20"},
		{"<div align=center>" + text, "aaaaaaaa@20,0; bbbbbbb@110,0; cccccc@70,20"},
		{"<div align=justify>" + text, "aaaaaaaa@0,0; bbbbbbb@130,0; cccccc@0,20"},
		{"<div dir=rtl>" + text, "aaaaaaaa@80,0; bbbbbbb@0,0; cccccc@0,20"},
		{"<div nowrap>" + text, "aaaaaaaa@0,0; bbbbbbb@90,0; cccccc@170,0"},
		{"<div style='text-indent:1em;line-height:2'>" + text,
			"aaaaaaaa@20,0; bbbbbbb@110,0; cccccc@0,35.999999046325684"},
		{"<div>aaaaaaaaaa<b nowrap>bbbb cccccc</b></div>", "aaaaaaaaaa@0,0; bbbb@0,20; cccccc@50,20"},
		{"<div><b>a</b> <b>b</b> c<b dir=rtl>d ee</b></div>", "a@0,0; b@20,0; c@40,0; d@80,0; ee@50,0"},
		{"<div style='white-space:pre'>a\nb</div>", "a@0,0; b@0,20"},
		{"<div style='word-spacing:4px'>a<b style='width:50px'>b</b>c</div>", "a@0,0; b@10,0; c@60,0"},
		{"<div>a<b style='position:absolute;margin-left:50px'>b</b>c</div>", "a@0,0; c@10,0; b@60,0"},
		{"<div>a<sub>b</sub></div>", "a@0,0; b@10,10"},
		{"<ol style='margin:0 40px' reversed=1><li>a</li><li>b</li></ol>", "a@40,0; 2.@15,0; b@40,20; 1.@15,20"},
		{"<ol style='margin:0 40px' start=9><li>a</li> <li>b</li></ol>", "a@40,0; 9.@15,0; b@40,20; 10.@5,20"},
	});
}

TEST_F(HtmlLayout, ImagesKeepTheirAspectRatio) {
	container.avoidImagesLateLoading = true;
	ExpectDrawn({
		{Image + ">", "image 0,0 40x30"},
		{Image + "width=80>", "image 0,0 80x60"},
		{Image + "height=15>", "image 0,0 20x15"},
		{Image + "width=50% height=5>", "image 0,0 100x75"},
		{Image + "max-width=10%>", "image 0,0 20x15"},
		{Image + "width=9 height=9><b>a</b>", "image 0,0 9x9; a@19,0"},
	});
}

TEST_F(HtmlLayout, TablesShareTheirWidthAmongColumns) {
	const std::string row = "<tr><td>a</td><td>bbb</td><td>c</td></tr></table>";
	ExpectDrawn({
		{"<table>" + row, "a@2,2; bbb@14,2; c@46,2"},
		{Table + "width=140>" + row, "a@0,0; bbb@40,0; c@100,0"},
		{Table + "align=right>" + row, "a@150,0; bbb@160,0; c@190,0"},
		{Table + "><col span=2 width=50><col>" + row, "a@0,0; bbb@50,0; c@100,0"},
		{Table + "width=200><tr><td width=30>a</td><td width=20>b</td></tr></table>", "a@0,0; b@120,0"},
		{Table + "><tr><td width=1000000000>a</td><td>b</td></tr></table>", "a@0,0; b@190,0"},
		{Table + "max-width=70><tr><td>aa aa</td><td>bb bb</td></tr></table>", "aa@0,0; aa@0,20; bb@35,0; bb@35,20"},
		{Table + "><tr><td colspan=3>wide</td></tr>" + row,
			"wide@0,0; a@0,20; bbb@13.333333333333334,20; c@43.333333333333336,20"},
		{Table +
				"><thead><tr><td>h</td></tr></thead><tr><td rowspan=2>a</td><td>b</td></tr><tr><td>c</td></tr></table>",
			"h@0,0; a@0,30; b@10,20; c@10,40"},
		{Table +
				"><col span=4><tr><td colspan=2>aa</td><td rowspan=3>b</td></tr>"
				"<tr><td colspan=2>cc</td><td>d</td></tr><tr><td colspan=2>ee</td><td>f</td></tr></table>",
			"aa@0,0; b@20,20; cc@0,20; d@30,20; ee@0,40; f@30,40"},
	});
}

TEST_F(HtmlLayout, ASpanPastTheLastColumnFailsOnlyItsTable) {
	Show("<table><tr><td colspan=2></td></tr></table><div id=after>x</div>");
	EXPECT_THAT(errors, ElementsAre("Failed table layout"));
	EXPECT_EQ(BoundsOf("after"), "0,0 200x20");
}

TEST_F(HtmlLayout, RowsAvoidPageBreaksAndEndWhenTheyFitNowhere) {
	container.SetPageSize({1000, 100});
	Show(Table +
		"style='page-break-inside:avoid'><tr><td id=a height=60></td></tr><tr><td id=b height=99.5></td></tr></table>");
	EXPECT_EQ(BoundsOf("a"), "0,101 0x60");
	EXPECT_EQ(BoundsOf("b"), "0,201 0x99.5");
}

TEST_F(HtmlLayout, AHostCanSizeItselfToThePage) {
	using PageRendererUtils::AutoSize;
	int completions = 0;
	container.loadComplete().Bind([&] { ++completions; });
	container.SetHtml("<div>aaaa bbbb</div>");
	EXPECT_EQ(PageRendererUtils::Layout(graphics, container, {}, {}, {}, AutoSize::Both), (RSize{90, 20}));
	EXPECT_EQ(PageRendererUtils::MeasureHtmlByRestrictions(graphics, container, {}, {60, 30}), (RSize{60, 30}));
	EXPECT_EQ(PageRendererUtils::Layout(graphics, container, {50, 5}, {}, {}, AutoSize::HeightOnly), (RSize{50, 40}));
	EXPECT_EQ(completions, 1);
}

TEST_F(HtmlLayout, BackgroundsBordersAndDecorationsArePainted) {
	const std::string box = "<div style='width:100px;height:50px;";
	const std::string tiled = box + "background-image:url(data:image/x,40x30);top:0;";
	ExpectDrawn({
		{box + "background-color:red'>", "fill 0,0 100x50 255.255.0.0"},
		{box + "background-color:red;visibility:hidden'>", ""},
		{box + "background-gradient:#00f;background-gradient-angle:25%'>", "fill 0,0 100x50 0.0.0.0>255.0.0.255@90"},
		{box + "background-color:red;corner-ne-radius:10px'>", "fill M0,0 L90,0 A100,10 L100,50 L0,50 L0,0"},
		{box + "border-top:2px dotted red'>", "line 0,1-99,1 255.255.0.0 w2 broken"},
		{box + "border-left:2px inset red'>", "polygon 0,0 2,0 2,50 0,50 255.127.0.0"},
		{box + "border-right:2px solid;corner-ne-radius:10px'>", "stroke M89,0 A99,10 L99,50"},
		{tiled + "background-repeat:no-repeat;background-position:right bottom'>", "image 60,20 40x30 of 0,0 40x30"},
		{tiled + "background-repeat:repeat-x;background-position:center'>", "fill 0,10.5 100x30 tiles@-9.5,10.5"},
		{tiled + "background-position:50% 50%'>", "fill 0,0 100x50 tiles@0,0"},
		{box + "background-image:url(data:image/x,0x0)'>", ""},
		{"<u>ab</u>", "ab@0,0; line 0,18-20,18 255.0.0.0 w1"},
		{"<b style='border-left:2px solid'>aaaaaaaaaaaa bbbbbbbbbbbb</b>",
			"line 1,0-1,20 255.0.0.0 w2; aaaaaaaaaaaa@2,0; bbbbbbbbbbbb@2,20"},
		{"<div style='height:10px;overflow:hidden'>aaaaaaaaaaaa bbbbbbbbbbbb</div>", "aaaaaaaaaaaa@0,0"},
	});
	Show("<hr id=rule style='border:none'>");
	EXPECT_EQ(BoundsOf("rule"), "0,22.000000476837158 200x2");
	EXPECT_EQ(graphics.drawn.size(), 4u);
}

TEST_F(HtmlLayout, FixedBoxesDoNotScrollAndArePaintedLast) {
	container.scrollOffset = {0, 5};
	ExpectDrawn({{"<div style='left:10%;top:7px;position:fixed'>a</div><div>b</div>", "b@0,5; a@100,7"}});
}

TEST_F(HtmlLayout, ABoxThatFailsToPaintLeavesTheOthersAndTheClips) {
	EXPECT_EQ(Show("<div style='overflow:hidden'>unpaintable</div><div>b</div>"), "b@0,20");
	EXPECT_THAT(errors, ElementsAre("Exception in box paint"));
	EXPECT_EQ(graphics.clipDepth(), 1u);
}

TEST_F(HtmlLayout, FontsAreCachedAndFoundByAlias) {
	struct Family : RFontFamily {
		std::string name() const override { return "Round"; }
	};
	const auto nameOf = [&](const char* family) {
		return static_cast<const FixedFont&>(*adapter.GetFont(family, 9, RFontStyle::Bold)).name;
	};
	adapter.AddFontFamily(std::make_shared<Family>());
	adapter.AddFontFamilyMapping("soft", "ROUND");
	adapter.AddFontFamilyMapping("round", "other");
	EXPECT_TRUE(adapter.IsFontExists("Soft"));
	EXPECT_EQ(nameOf("soft"), "registered Round 1");
	EXPECT_EQ(adapter.GetFont("round", 9, RFontStyle::Bold), adapter.GetFont("SOFT", 9, RFontStyle::Bold));
	EXPECT_EQ(nameOf("plain"), "plain 0");
}

} // namespace

} // namespace velmora::Html
