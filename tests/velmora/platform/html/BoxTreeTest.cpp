#include "velmora/platform/html/dom/DomParser.h"
#include "velmora/platform/html/dom/HtmlParser.h"

#include <gtest/gtest.h>

namespace velmora::Html {

namespace {

using enum CssProperty;

std::unique_ptr<CssBox> Page(std::string_view html) { return ParsePage(html, {1080, 1920}, "portrait"); }

// Elements as "name(children)", runs of text as "[word|word]" with "_" for a space beside a word.
std::string Outline(const CssBox& parent) {
	std::string text;
	for (const auto& box : parent.boxes()) {
		if (box->htmlTag()) {
			text += box->htmlTag()->name() + "(" + Outline(*box) + ")";
			continue;
		}
		std::vector<std::string> words;
		for (const CssRect& word : box->words()) {
			words.push_back((word.hasSpaceBefore ? "_" : "") + word.text + (word.hasSpaceAfter ? "_" : ""));
		}
		text += "[" + Join(words, "|") + "]";
	}
	return text;
}

const CssBox& LastLeaf(const CssBox& box) { return box.boxes().empty() ? box : LastLeaf(*box.boxes().back()); }

TEST(BoxTree, TagsAndWords) {
	const std::pair<const char*, const char*> cases[] = {
		{"<!DOCTYPE html><!-- <p>x</p> --><P> Hello  well-known x&amp;y</p>", "p([_Hello_|well-|known_|x&y])"},
		{"<br/><br><img src='a.png'/></br><b//>x", "br()br()img()b()[x]"},
		{"<div><span>a</p>b</div></div><i>", "div(span([a])[b])i()"},
		{"<div><b><i></DIV><u>", "div(b(i()))u()"},
		{"<style>a<b{}</STYLE><p>x</p>", "style([a<b{}])p([x])"},
		{"<p>a</p><style>x<p>b</p>", "p([a])style()"},
		{"<div> <p>a</p> <p> </p> </div><b>a</b> <b> <i></i></b>", "div(p([a])p([]))b([a])[]b([]i())"},
		{"<p>open", "p()[open]"},
		{"a< b>c<>d<e", "[a][b>c][d][<e]"},
		{"a<!--b<!", "[a][-|-|b]"},
		{"<pre>a  b\r\nc</pre>", "pre([a|  |b|\n|c])"},
		{"<p style='white-space:pre-line'>a\nb</p>", "p([a_|\n|b])"},
		{"<p style='word-break:break-all'>añb</p>中文x", "p([a|ñ|b])[中|文|x]"},
		{"a\xFF", "[a\uFFFD]"},
	};
	for (const auto& [html, outline] : cases) EXPECT_EQ(Outline(*Page(html)), outline) << html;
}

TEST(BoxTree, Attributes) {
	const std::pair<const char*, const char*> cases[] = {
		{" href='x' TITLE = \"y z\" v=a&amp;b href=last", "href=last;title=y z;v=a&b;"},
		{"disabled id='b'", "disabled=id='b';"},
		{"a='x'bc='y' d", "a=x;c=y;d=;"},
		{"a='open", "a=open;"},
	};
	for (const auto& [text, expected] : cases) {
		std::string read;
		for (const auto& [name, value] : HtmlParser::ExtractAttributes(text)) read += name + "=" + value + ";";
		EXPECT_EQ(read, expected);
	}
}

TEST(BoxTree, TheCascadeDecidesEachProperty) {
	const std::tuple<const char*, CssProperty, const char*> cases[] = {
		{"<a>x</a>", Color, "black"},
		{"<a href='#'>x</a>", Color, "#0055bb"},
		{"<u><b>x</b></u>", TextDecoration, "underline"},
		{"<style>.b{top:2px} p.a{top:1px}</style><p class='a B'>", Top, "2px"},
		{"<style>#i{top:3px} .a{top:1px} *{top:0}</style><p class=a id=I>", Top, "3px"},
		{"<style>div.a b{top:1px}</style><div class=a><p><b>", Top, "1px"},
		{"<style>div.a b{top:1px}</style><div class='a b'><b>", Top, "auto"},
		{"<style>div > b{top:1px}</style><div><p><b>", Top, "auto"},
		{"<style>.t{top:1px}</style><style>.t{top:2px} .t:hover{top:3px}</style><p class=t>", Top, "2px"},
		{"<style>img{width:10px}</style><img width=100>", Width, "100px"},
		{"<img width=100 style='width:50px'>", Width, "50px"},
		{"<td style='display:block'>", Display, "table-cell"},
		{"<div style='margin-top:5px'><p style='margin-top:inherit'>", MarginTop, "5px"},
		{"<table border=3><tr><td>", BorderLeftWidth, "1px"},
		{"<table border=0><tr><td>", BorderLeftStyle, "none"},
		{"<table cellpadding=4><tbody><tr><th>", PaddingRight, "4px"},
		{"<font face='Roboto, x'>x</font>", FontFamily, "Roboto"},
		{"<p align=Middle>", VerticalAlign, "middle"},
		{"<p style='font-size:1.5em'>x</p>", FontSize, "16.5pt"},
		{"<p style='corner-radius:4px 8px'>", CornerSwRadius, "8px"},
		{"<iframe src='https://example.com'>", BorderRightColor, "#E3E3E3"},
		// These need font metrics or a page size, and must not keep a page from loading without them.
		{"<p style='line-height:1.5'>", LineHeight, "1.5"},
		{"<p style='text-indent:2em'>", TextIndent, "2em"},
		{"<p style='position:fixed;left:2em'>", Left, "2em"},
	};
	for (const auto& [html, property, value] : cases) EXPECT_EQ(LastLeaf(*Page(html))[property], value) << html;
}

TEST(BoxTree, FontSizesArePoints) {
	const std::pair<std::string, double> cases[] = {
		{"14px", 10.5}, {"120%", 12}, {"12", 11}, {"smaller", 8}, {"x-large", 14}, {"2em", 20}, {"5vw", 50}};
	for (const auto& [size, points] : cases) {
		const auto page = Page("<div style='font-size:10pt'><p style='font-size:" + size + "'>");
		EXPECT_EQ(LastLeaf(*page).actualFont().size(), points) << size;
		EXPECT_EQ(LastLeaf(*page)[FontFamily], "default");
	}
	EXPECT_EQ(LastLeaf(*Page("<b><i>x</i></b>")).actualFontStyle(), RFontStyle::Bold | RFontStyle::Italic);
}

TEST(BoxTree, TextTakesTheShadowOfItsNearestAncestor) {
	EXPECT_FALSE(LastLeaf(*Page("<p>x</p>")).textShadows());

	const auto drop = LastLeaf(*Page("<p style='text-shadow:2px -3px #000'><b>x</b>")).textShadows().value();
	EXPECT_EQ(std::tie(drop.outline, drop.color, drop.x, drop.y), std::tuple(false, "#000", 2, -3));

	const auto page = Page("<p style='text-shadow:1px 1px red, 2px 0 b, 0 3px c, 9px 9px d'>x</p>");
	const auto outline = LastLeaf(*page).textShadows().value();
	EXPECT_EQ(std::tie(outline.outline, outline.color, outline.x, outline.y), std::tuple(true, "red", 3, 3));
}

} // namespace

} // namespace velmora::Html
