#include "kit/RunUntil.h"
#include "kit/TestFolder.h"
#include "kit/TestServer.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/html/PageHost.h"
#include "velmora/platform/html/loading/StylesheetLoadHandler.h"

#include <gmock/gmock.h>

namespace velmora::Html {

namespace {

using StylesheetLoadHandler::LoadStylesheet;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct HtmlLoading : testing::Test, PageHost {
	TestFolder folder;
	TestServer server;
	Replaced<PlatformSettings> settings{std::make_shared<PlatformSettings>(
		JsonValue::Parse(Format(R"({{"VideoServices": {{"YouTubeFeedHost": "{0}", "VimeoApiHost": "{0}"}}}})",
			Replace(server.url(), "http://", ""))))};

	HtmlLoading() { server.Answer("GET", "/images/*", {200, "100x80", {{"Content-Type", "image/png"}}}); }
	static std::string Img(const std::string& source) { return "<img src='" + source + "'>"; }
	[[nodiscard]] bool WaitForRefreshes(std::size_t count) {
		return RunUntil([&] { return refreshes.size() >= count; });
	}
};

TEST_F(HtmlLoading, AnImageIsDownloadedOnceAndThenCached) {
	const std::string image = Img(server.url("/images/a.png?x=../../y"));
	EXPECT_THAT(Show(image + image), HasSubstr("image 4,4 12x13")) << "the loading icon";
	ASSERT_TRUE(WaitForRefreshes(2));
	EXPECT_THAT(refreshes, ElementsAre(true, true));
	EXPECT_EQ(Draw(), "image 0,0 100x80; image 0,80 100x80");

	container.avoidAsyncImagesLoading = true;
	EXPECT_EQ(Show(image), "image 0,0 100x80");
	EXPECT_EQ(server.requests().size(), 1u);
}

TEST_F(HtmlLoading, AnImageThatFailsIsReportedAndMarked) {
	server.Answer("GET", "/page", {200, "1x1", {{"Content-Type", "text/html"}}});
	const std::string broken = Files::Join(folder.path(), "broken.png");
	Files::WriteAllText(broken, "no image");
	container.avoidAsyncImagesLoading = true;
	const std::pair<std::string, std::vector<std::string>> cases[] = {
		{server.url("/page"), {"Failed to load image from URL: " + server.url("/page")}},
		{"file://" + broken, {"Failed to load image from disk: " + broken}},
		{"data:imagex,1x1", {"Failed extract image from inline data"}},
		{"data:image/png;base64,?", {"Exception in handling image source"}},
		{" ", {"Failed load image, invalid source:  "}},
		{"/missing.png", {}},
	};
	for (const auto& [source, reported] : cases) {
		EXPECT_THAT(Show(Img(source)), HasSubstr("255.160.160.160 w2")) << source;
		EXPECT_EQ(std::exchange(errors, {}), reported);
	}
}

TEST_F(HtmlLoading, AHostAnswersLaterWithAPartOfAnImage) {
	std::shared_ptr<HtmlImageLoadEventArgs> asked;
	container.imageLoad().Bind(
		[&](const std::shared_ptr<HtmlImageLoadEventArgs>& load) { (asked = load)->handled = true; });
	Show("<img src=sheet width=8 height=8>");
	asked->CallbackWithPath(server.url("/images/sheet"), {1, 2, 3, 4});
	ASSERT_TRUE(WaitForRefreshes(1));
	EXPECT_THAT(refreshes, ElementsAre(false));
	EXPECT_EQ(Draw(), "image 0,0 8x8 of 1,2 3x4");
}

TEST_F(HtmlLoading, LoadsEndWithTheirPage) {
	const std::string file = Files::Join(folder.path(), "a.png");
	Files::WriteAllText(file, "5x5");
	Show(Img(file) + Img(server.url("/images/a")) + "<iframe src='https://vimeo.com/video/1'></iframe>");
	container.Clear();
	WorkerPool::WaitUntilIdle(20);
	MainThread::RunPosted();
	EXPECT_THAT(refreshes, IsEmpty());
	EXPECT_THAT(errors, IsEmpty());
}

TEST_F(HtmlLoading, AVideoFrameShowsItsPreview) {
	const std::string thumbnail = Replace(server.url("/images/hqdefault"), "/", "\\/");
	server.Answer("GET", "/feeds/api/videos/7",
		{200,
			R"({"link": ["http:\/\/v\/7"], "media$title": {"$t": "A \"B\""}, "media$thumbnail": [")" + thumbnail +
				"\"]}"});
	server.Answer("GET", "/api/v2/video/7.json",
		{200, R"([{"title": "A \"B\"", "url": "http:\/\/v\/7", "thumbnail_large": ")" + thumbnail + "\"}]"});
	for (const std::string address : {"https://www.YouTube.com/embed/7?x", "https://player.vimeo.com/video/7"}) {
		refreshes.clear();
		container.SetHtml("<iframe src='" + address + "'></iframe>");
		ASSERT_TRUE(WaitForRefreshes(1));
		Draw();
		ASSERT_TRUE(WaitForRefreshes(2));
		EXPECT_EQ(Draw(),
			"image 0,0 100x80; fill 0,0 100x27 160.0.0.0; A \"B\"@3,3; fill 20,20 60x40 160.0.0.0; "
			"polygon 41,50 41,30 61,40 255.255.255.255");
		EXPECT_EQ(container.GetLinkAt({5, 5}), "http://v/7");
	}
}

TEST_F(HtmlLoading, AMissingVideoIsNoErrorButABadAddressIs) {
	container.SetHtml("<iframe width=99 height=99 src='https://vimeo.com/video/8'></iframe><iframe "
					  "src='https://youtube.com/8'></iframe>");
	ASSERT_TRUE(WaitForRefreshes(2));
	EXPECT_THAT(Draw(), HasSubstr("The video is not found"));
	EXPECT_THAT(errors, ElementsAre("Failed to get youtube video data: https://youtube.com/8"));
}

TEST_F(HtmlLoading, StylesheetsComeFromTheWebFromFilesOrFromTheHost) {
	server.Answer("GET", "/css/a.css", {200, "URL('../b.png') url(https://x/c) url() url("});
	EXPECT_EQ(LoadStylesheet(container, server.url("/css/a.css")).text,
		"URL(" + server.url("/b.png") + ") url(https://x/c) url() url(");
	EXPECT_EQ(LoadStylesheet(container, "/missing.css").text, "");
	EXPECT_FALSE(LoadStylesheet(container, server.url("/missing.css")).text);
	EXPECT_THAT(
		errors, ElementsAre("No stylesheet found by path: /missing.css", "Exception in handling stylesheet source"));

	const std::string file = Files::Join(folder.path(), "own.css");
	Files::WriteAllText(file, "p{}");
	container.stylesheetLoad().Bind(
		[&](const std::shared_ptr<HtmlStylesheetLoadEventArgs>& load) { load->setSrc = file; });
	EXPECT_EQ(LoadStylesheet(container, "any").text, "p{}");
}

} // namespace

} // namespace velmora::Html
