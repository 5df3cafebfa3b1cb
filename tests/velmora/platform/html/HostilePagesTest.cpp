#include "velmora/platform/html/PageHost.h"
#include "velmora/platform/html/dom/DomParser.h"
#include "velmora/platform/html/dom/HtmlParser.h"

#include <gmock/gmock.h>
#include <random>

namespace velmora::Html {

namespace {

using testing::Contains;
using testing::HasSubstr;

std::string Repeated(std::string_view text, std::size_t count) {
	std::string repeated;
	while (count-- > 0) repeated += text;
	return repeated;
}

std::vector<std::string> ErrorsOf(std::string_view html) {
	PageHost host;
	host.AnswerAllRequests();
	host.Exercise(html);
	EXPECT_EQ(host.graphics.clipDepth(), 1u);
	return host.errors;
}

TEST(HostilePages, NestingEndsInAClearErrorAndTheDeepestPageWorks) {
	EXPECT_THROW(ParsePage(Repeated("<div>", 100'000), {}, "portrait"), PageTooComplexException);
	EXPECT_THAT(ErrorsOf(Repeated("<b>", 100'000)), Contains("The page nests elements more than 256 deep"));
	EXPECT_THAT(ErrorsOf(Repeated("<div>", HtmlParser::MaxDepth) + "x</div>"), testing::IsEmpty());
}

TEST(HostilePages, WorkThatMultipliesEndsInAClearError) {
	const std::string longValue(400'000, 'x');
	for (const std::string& html : {
			 "<style>b{content:" + longValue + "}</style>" + Repeated("<b/>", 1000),
			 "<p style='font-family:" + longValue + "'>" + Repeated("<b/>", 1000),
			 "<p style='text-shadow:1px 1px " + longValue + "'><i>" + Repeated("<b/>", 1000),
			 "<style>" + Repeated("a,", 1000) + "{content:" + longValue + "}</style>",
			 "<table>" + Repeated("<col span=99999999999>", 1000) + "</table>",
		 }) {
		EXPECT_THAT(ErrorsOf(html), Contains(HasSubstr("too complex"))) << html.substr(0, 40);
	}
}

TEST(HostilePages, ManyOffersOutsideTheFlowAreLaidOut) {
	PageHost host;
	host.Show("<style>div{position:absolute}</style>" + Repeated("<div><p>A chest of gems</p></div>", 10'000));
	EXPECT_THAT(host.errors, testing::IsEmpty());
}

TEST(HostilePages, CopyingThatMultipliesIsReported) {
	// The rules match nothing, but are merged for every element. The second keeps the output, and so the test, small.
	PageHost host;
	host.Show(
		"<style>i b{content:" + std::string(400'000, 'x') + "} u b{content:x}</style>" + Repeated("<b>a</b>", 500));
	host.container.HandleKeyDown(host.control, {true, true, true});
	EXPECT_THAT(host.errors, testing::ElementsAre("Failed key down handle"));
	EXPECT_THROW(host.container.GetHtml(), PageTooComplexException);
}

TEST(HostilePages, ANumberLongerThanAnyDoubleCountsAsNone) {
	// A margin in percent is not cached, so its length would count at every use.
	const std::string margin = std::string(1000, '0') + "50%";
	EXPECT_EQ(PageHost().Show("<div style='margin-left:" + margin + "'>a</div>"), "a@0,0");
}

TEST(HostilePages, UnfinishedMarkupTakesLinearTime) {
	for (const char* piece : {"<!-", "<!", "< ", "&", "&#"}) {
		EXPECT_NO_THROW(ParsePage(Repeated(piece, 30'000), {}, "portrait")) << piece;
	}
	for (const char* piece : {"@media", "@media{", "/*", "{", "}", "@", "a{font:1111"}) {
		EXPECT_NO_THROW(CssData::Parse(nullptr, Repeated(piece, 30'000), {})) << piece;
	}
}

TEST(HostilePages, AbsurdSpansAndSizesEndInAPageOrATableError) {
	const std::string huge(300, '9');
	for (const std::string span : {"0", "-5", "x", "2147483647", "99999999999999"}) {
		for (const std::string& error :
			ErrorsOf("<table width=" + huge + "><tr><td rowspan=" + span + ">a</td><td colspan=" + span +
				">b</td></tr><tr><td style='font-size:" + huge + "em;width:" + huge + "in'>c</td></tr></table>")) {
			EXPECT_EQ(error, "Failed table layout");
		}
	}
}

TEST(HostilePages, ShuffledMarkupEndsInAPage) {
	const std::vector<std::string> pieces = Split(
		"<table>|<tr>|<td rowspan=3>|<td colspan=2>|<thead>|<col span=2>|</x>|</x>|</table>|<ol>|<li>|<hr>|<br>|<img "
		"src=a>|"
		"<iframe>|<a href=#>|<pre>|<b style='|<div style='|position:fixed;|position:absolute;|display:table-cell;|"
		"display:inline-table;|display:none;|width:-5%;|margin:9em auto;|page-break-inside:avoid;|border:1px "
		"inset;|'>|'>|"
		"word | |\n|&#x1F600;|\xE4\xB8|<style>|</style>|@media{|*{|}|<|>",
		"|");
	std::mt19937 random(1);
	for (int page = 0; page < 100; ++page) {
		std::string html;
		for (int piece = 0; piece < 40; ++piece) html += pieces[random() % pieces.size()];
		for (const std::string& error : ErrorsOf(html)) EXPECT_EQ(error, "Failed table layout") << html;
	}
}

} // namespace

} // namespace velmora::Html
