#include "velmora/platform/popuppages/page/PageConverter.h"
#include "velmora/platform/popuppages/renderer/Timer.h"

#include <gtest/gtest.h>

using namespace velmora::Popups;

namespace {

PopupConfig Convert(const std::string& body, Vector2 viewport = {1080, 1920}) {
	return ConvertPage("<html><body>" + body + "</body></html>", {viewport});
}

template<class T>
const T& ComponentOf(const ObjectConfig& node) {
	return dynamic_cast<const T&>(*node.components.at(0));
}

TEST(PageConverter, PlacesNodesByTheirStyle) {
	const struct {
		std::string style;
		float x, width, rotation;
	} cases[] = {
		{"position:absolute;top:0;left:0;right:0;bottom:0;width:10%", 0, 1, 0},
		{"position:absolute;width:20%;right:10%", 0.7f, 0.2f, 0},
		{"position:absolute;left:0;right:0;width:50%", 0.25f, 0.5f, 0},
		{"position:absolute;width:30vw;right:10%", 0.6f, 324, 0},
		{"left:75%;width:50%;transform:rotate(45deg)", 0.75f, 0.25f, -45},
		{"width:30vw;transform:rotate(-7.5deg)", -1, 324, -75},
		{"width:200px;transform:rotate(1turn)", -1, -1, 0},
	};
	for (const auto& each : cases) {
		SCOPED_TRACE(each.style);
		const ObjectConfig node = Convert("<div style='" + each.style + "'></div>").objects.at(0);
		EXPECT_NEAR(node.position.GetPosition().x, each.x, 1e-4);
		EXPECT_NEAR(node.size.GetSize({1080, 1920}).x.length, each.width, 1e-3);
		EXPECT_EQ(node.rotation, each.rotation);
	}
}

TEST(PageConverter, ElementsWithoutNodeDropTheirTextAndLiftTheirChildren) {
	const PopupConfig page = Convert("<p>Hello <b>World <span>inner</span></b> again</p>");
	ASSERT_EQ(page.objects.size(), 2u);
	ASSERT_EQ(page.objects[0].objects.size(), 2u);
	EXPECT_EQ(Trim(ComponentOf<LabelConfig>(page.objects[0].objects[0]).text), "Hello");
	EXPECT_EQ(page.objects[1].tagName, "span");
}

TEST(PageConverter, AnOrientedBackgroundCountsInItsOrientationOnly) {
	const std::string body = "<div style='background-image-portrait:url(a.gif)'></div>";
	EXPECT_EQ(ComponentOf<ImageConfig>(Convert(body).objects.at(0)).location, "a.gif");
	EXPECT_TRUE(Convert(body, {1920, 1080}).objects.at(0).components.empty());
}

TEST(PageConverter, RefusesWhatItCannotPlace) {
	EXPECT_THROW(Convert("<div style='left:10px'></div>"), FormatException);
	EXPECT_THROW(ConvertPage("<div>no body</div>", {{1080, 1920}}), FormatException);
}

TEST(PageTimer, LeavesOutUnitsThatAreZero) {
	EXPECT_EQ(Timer::FormatTime(93784, ""), "1d 2h 3m 4s");
	EXPECT_EQ(Timer::FormatTime(400 * 86400, ""), "35d 0s");
	EXPECT_EQ(Timer::FormatTime(125.7, "seconds"), "125");
}

} // namespace
