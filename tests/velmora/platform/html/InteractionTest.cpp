#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "velmora/platform/html/PageHost.h"

#include <gmock/gmock.h>

namespace velmora::Html {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct HtmlInteraction : testing::Test, PageHost {
	TestClock clock;
	TestDevice device;

	void Press(RPoint point, double secondsLater = 1) {
		clock.Pass(secondsLater);
		control.isLeftDown = true;
		container.HandleMouseDown(control, point);
	}
	void Release(RPoint point) {
		control.isLeftDown = false;
		container.HandleMouseUp(control, point, {true});
	}
	void Click(RPoint point) {
		Press(point);
		Release(point);
	}
	std::string Drag(RPoint from, RPoint to, double secondsLater = 1) {
		container.ClearSelection();
		Press(from, secondsLater);
		container.HandleMouseMove(control, from);
		container.HandleMouseMove(control, to);
		Release(to);
		return container.selectedText().value();
	}
	std::vector<std::string> MenuAt(RPoint point) {
		control.isRightDown = true;
		container.HandleMouseDown(control, point);
		return adapter.menu->items;
	}
};

const char* const TwoLines = "<div>abcdefgh <b>ijklmnop</b> qrstuvwx</div>";

TEST_F(HtmlInteraction, DraggingSelectsByCharacterInBothDirections) {
	Show(TwoLines);
	EXPECT_EQ(Drag({21, 5}, {51, 5}), "cde");
	EXPECT_EQ(Drag({21, 5}, {31, 25}), "cdefgh ijklmnop qrs");
	EXPECT_EQ(Drag({31, 25}, {21, 5}), "cdefgh ijklmnop qrs");
	EXPECT_EQ(Drag({29.5, 5}, {30.5, 9}), "");
	EXPECT_EQ(Drag({21, 5}, {101, 5}, 0.3), "abcdefgh ijklmnop") << "a double click drags whole words";

	Drag({61, 5}, {111, 5});
	EXPECT_EQ(container.selectedHtml(), "<div><!--StartFragment-->gh <b>ij</b><!--EndFragment--></div>");
	EXPECT_THAT(Draw(), HasSubstr("fill 60,0 30x20 169.51.153.255"));
}

TEST_F(HtmlInteraction, ASelectionIsDraggedAwayOrDroppedByAClick) {
	Show(TwoLines);
	container.HandleMouseDoubleClick(control, {100, 5});
	Press({100, 5});
	clock.Pass(0.3);
	container.HandleMouseMove(control, {150, 5});
	EXPECT_EQ(control.dragged, "ijklmnop");
	Release({150, 5});
	EXPECT_EQ(container.selectedText(), "");
}

TEST_F(HtmlInteraction, KeysCopyEverythingAsPlainText) {
	Show("<p>a <b>b</b></p><p>c</p><hr><table><tr><td>d</td><td>e</td></tr></table>");
	container.HandleKeyDown(control, {false, true, true});
	EXPECT_EQ(adapter.clipboard, "");
	container.HandleKeyDown(control, {true, true, true});
	EXPECT_EQ(adapter.clipboard, "a b\n\nc\n\n" + std::string(80, '-') + "\n\nd e");
	container.isSelectionEnabled = false;
	EXPECT_FALSE(container.selectedText());
}

TEST_F(HtmlInteraction, ThePageIsWrittenBackAsHtml) {
	Show("<html><style>.x{top:1px}</style><p class=x style='left:2px' title='\"'>a&amp; <img></p></html>");
	EXPECT_THAT(container.GetHtml(), HasSubstr(R"(<p title="&quot;" style="top: 1px; left: 2px;">a&amp; <img/></p>)"));
	EXPECT_THAT(container.GetHtml(HtmlGenerationStyle::None), HasSubstr(R"(<p class="x" style="left:2px")"));
	EXPECT_THAT(container.GetHtml(HtmlGenerationStyle::InHeader), HasSubstr(".x { top: 1px; }\n</style>\n</head>\n"));
}

TEST_F(HtmlInteraction, LinksOpenScrollOrAreRefused) {
	std::vector<RPoint> scrolls;
	container.scrollChange().Bind([&](const HtmlScrollEventArgs& scroll) { scrolls.push_back(scroll.location); });
	Show("<div lang=pt><a href='https://example.com'>a</a><a href='#End'>b</a><a href='/bin/sh'>c</a></div><div "
		 "id=end>d</div>");
	EXPECT_EQ(container.GetLinks().size(), 3u);
	EXPECT_EQ(container.GetLinkAt({15, 5}), "#End");
	EXPECT_EQ(container.GetAttributeAt({15, 5}, "lang"), "pt");
	container.HandleMouseMove(control, {5, 5});
	EXPECT_EQ(control.cursor, "hand");

	for (const double x : {5, 15, 25}) Click({x, 5});
	Press({5, 5});
	clock.Pass(1.1);
	Release({5, 5});
	EXPECT_THAT(device.openedAddresses, ElementsAre("https://example.com"));
	EXPECT_THAT(scrolls, ElementsAre(RPoint{0, 20}));
	EXPECT_THAT(errors, ElementsAre("Failed mouse up handle"));
}

TEST_F(HtmlInteraction, AHostMayTakeALinkAndLoadAnotherPage) {
	container.linkClicked().Bind([&](const std::shared_ptr<HtmlLinkClickedEventArgs>& click) {
		if (click->link == "broken") throw ArgumentException("no such page");
		click->handled = true;
		Show("<a href=broken>b</a>");
	});
	Show("<a href='https://example.com'>a</a>");
	Click({5, 5});
	EXPECT_THAT(device.openedAddresses, IsEmpty());
	EXPECT_THROW(Click({5, 5}), HtmlLinkClickedException);
}

TEST_F(HtmlInteraction, TheContextMenuFitsWhatIsUnderThePointer) {
	device.language = "pt";
	container.avoidImagesLateLoading = true;
	container.imageLoad().Bind(
		[](const std::shared_ptr<HtmlImageLoadEventArgs>& load) { load->CallbackWithImage(RSize{20, 20}); });
	Show("<a href=x><img src='a/b.jpg'></a><b>word</b>");
	EXPECT_THAT(MenuAt({5, 5}),
		ElementsAre("Open link", "Copy link address", "-", "Save image as...", "Copy image URL", "Copy image", "-",
			"(Copy)", "Select all"));
	adapter.menu->actions["Save image as..."]();
	EXPECT_EQ(adapter.savedFile, "b.jpg .jpg");
	EXPECT_FALSE(adapter.menu->isOpen);

	MenuAt({5, 5});
	adapter.menu->actions["Copy image"]();
	EXPECT_THAT(errors, ElementsAre("Failed to copy image to clipboard"));

	device.language = "FR";
	EXPECT_THAT(MenuAt({35, 5}), ElementsAre("(Copier)", "Tout sélectionner"));
	container.Clear();
	EXPECT_FALSE(adapter.menu->isOpen);
	adapter.menu->actions["Tout sélectionner"]();
}

} // namespace

} // namespace velmora::Html
