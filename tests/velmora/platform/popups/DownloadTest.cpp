#include "kit/FullDisk.h"
#include "velmora/platform/popups/PopupsFixture.h"
#include "velmora/platform/popups/api/IPopupOffersAPIClient.h"
#include "velmora/platform/popups/display/OffersManager.h"
#include "velmora/platform/popups/resources/ResourceDownloader.h"
#include "velmora/platform/popups/resources/ResourceManager.h"

#include <csignal>
#include <filesystem>

using namespace velmora::Popups;

class DownloadTest : public PopupsFixture {
protected:
	void DefineWithImage(
		const std::string& id, const std::string& fileName, const std::string& served, const char* hash = "1") {
		const std::string image = ToJson(PopupImage{fileName, services.url("/popup-images/" + served), "hero"});
		Define(id, Format(R"({{"hashHtml":"{0}","html":"{{{{hero}}}}","images":[{1}]}})", hash, image));
	}
	IPopupAPI& api() { return service().configuration().apiClient->popupHandler(); }
};

TEST_F(DownloadTest, ReusesOnlyCompleteAndCurrentFolders) {
	services.Get<PopupService>()->AddImage("hero", "pixels");
	for (const char* id : {"same", "changed", "unmarked", "dropped"}) DefineWithImage(id, "resources/hero.png", "hero");
	Start();
	Download({"same", "changed", "unmarked", "dropped"});
	EXPECT_EQ(Files::ReadAllText(Cached("same/index.html")), "hero.png\n");

	services.Get<PopupService>()->AddImage("hero", "new pixels");
	DefineWithImage("changed", "hero.png", "hero", "2");
	Files::Delete(Cached("unmarked/done.bin"));
	Start();
	Download({"same", "changed", "unmarked"});
	EXPECT_EQ(Files::ReadAllBytes(Cached("same/hero.png")), "pixels");
	EXPECT_EQ(Files::ReadAllBytes(Cached("changed/hero.png")), "new pixels");
	EXPECT_EQ(Files::ReadAllBytes(Cached("unmarked/hero.png")), "new pixels");
	EXPECT_FALSE(Files::FolderExists(Cached("dropped")));
}

TEST_F(DownloadTest, AnOfferMayChangeWhileItsPageStays) {
	const auto define = [this](const char* end, const char* sku, int supply) {
		Define("sale",
			Format(R"({{"category":"CATEGORY_PERSONAL_OFFER","html":"<body><p>{{{{offer-price-1}}}}</p></body>",
				"endDate":"{0}","offers":[{{"id":"p","price":{{"sku":"{1}"}},"initialSupply":9,"supply":{2}}}]}})",
				end, sku, supply));
	};
	define("2001-01-01T00:00:00Z", "gems", 0);
	Start();
	Download({"sale"});
	define("2999-01-01T00:00:00Z", "coins", 9);
	Start();
	Download({"sale"});
	tool().ShowPopup("sale", {});
	WaitFor([this] { return shown == Texts{"sale"}; });
	EXPECT_EQ(Files::ReadAllText(Cached("sale/index.html")), "<body><p>$coins</p></body>\n");
}

TEST_F(DownloadTest, ASupplyCountedOnTheDeviceHoldsUntilTheServiceTellsAnother) {
	const auto sellOut = [this](const char* productId, int supply) {
		Define("sale",
			Format(
				R"({{"category":"CATEGORY_PERSONAL_OFFER","offers":[{{"id":"{0}","initialSupply":1,"supply":{1}}}]}})",
				productId, supply));
		Start();
		Download({"sale"});
		OffersManager offers(platform->logger, tool());
		const auto data = tool().TryGetPopupData("sale");
		int sold = 0;
		for (; offers.IsSupplyAvailable(*data); ++sold) offers.DecreaseSupply(data->offers[0]);
		return sold;
	};
	EXPECT_EQ(sellOut("p", 1), 1);
	EXPECT_EQ(sellOut("p", 1), 0);
	EXPECT_EQ(sellOut("p", 2), 2);
	EXPECT_EQ(sellOut("p", 2), 0);
	EXPECT_EQ(sellOut("q", 1), 1);
	EXPECT_EQ(sellOut("p", 2), 0) << "a product that comes back";
	EXPECT_EQ(sellOut("p", 3), 3);
}

TEST_F(DownloadTest, FailedAndHostilePopupsNeverCountAsReady) {
	services.Get<PopupService>()->AddImage("hero", "pixels");
	services.Get<PopupService>()->AddImage("page", "<html>Sign in</html>");
	DefineWithImage("missing", "hero.png", "nothing");
	DefineWithImage("intercepted", "hero.png", "page");
	DefineWithImage("escapes", "..resources//stolen", "hero");
	DefineWithImage("forges", "done.bin", "hero");
	Define("rolling", R"({"category":"CATEGORY_ROLLING_OFFER"})");
	Define("..");
	Start();
	const std::string save = Cached("../save");
	Files::WriteAllText(save, "progress");
	const Texts ids{"missing", "intercepted", "escapes", "forges", "rolling", "..", "undefined"};
	EXPECT_EQ(Download(ids), ids);
	EXPECT_EQ(Events("popups:image-download-failed").at(0).At("reason"), "NotFound");
	EXPECT_EQ(Files::FilesIn(PTConfig::DefaultResourcesFolder(), "done.bin", true), Texts{});
	EXPECT_EQ(Events("popups:popup-download-request-failed").size(), 2u) << "the category, and the id";
	EXPECT_FALSE(Files::Exists(Cached("stolen")));
	EXPECT_TRUE(Files::Exists(save));
}

TEST_F(DownloadTest, WhatFailedOnceCanBeDownloadedAgain) {
	services.Get<PopupService>()->AddImage("hero", "pixels");
	DefineWithImage("a", "hero.png", "hero");
	Start();
	services.Inject({.kind = FaultKind::Error, .path = "/popup-images/hero", .count = 1, .status = 503});
	EXPECT_EQ(Download({"a"}), Texts{"a"});
	tool().OverridePopupsToDownload({"test", {"a"}});
	WaitFor([this] { return tool().TryGetPopupData("a") != nullptr; });
	EXPECT_EQ(Files::ReadAllBytes(Cached("a/hero.png")), "pixels");
}

TEST_F(DownloadTest, EachUpdateOfTheListRetriesAFailedPopupOnce) {
	Define("a");
	Start();
	services.Inject({.kind = FaultKind::Error,
		.path = "/api/v1/games/1/popups",
		.count = 2,
		.status = 200,
		.body = "<html>Sign in</html>"});
	EXPECT_EQ(Download({"a"}), Texts{"a"});
	EXPECT_EQ(Download({"a"}), Texts{"a"});
	Play(20);
	EXPECT_EQ(Events("popups:popup-download-request").size(), 2u);
	EXPECT_EQ(Download({"a"}), Texts{});
}

TEST_F(DownloadTest, DownloadsWaitForTheNetwork) {
	Define("a");
	Start();
	tool().SetNetworkEnabled(false);
	tool().UpdatePopupList({"a"});
	tool().ShowPopup("a", {});
	for (int frame = 0; frame < 5; ++frame) engine.Step(FrameLength);
	EXPECT_TRUE(Events("popups:popup-download-request").empty());
	tool().SetNetworkEnabled(true);
	WaitFor([this] { return shown == Texts{"a"}; });
}

TEST_F(DownloadTest, ARequestOutlastsAnOutageThatInterruptsItsDownload) {
	Define("a");
	Start();
	services.Inject({.kind = FaultKind::Error, .path = "/api/v1/games/1/popups", .count = 1, .status = 404});
	tool().UpdatePopupList({"a"});
	tool().ShowPopup("a", {});
	WaitFor([this] { return !Events("popups:popup-download-request").empty(); });
	tool().SetNetworkEnabled(false);
	WaitFor([this] { return !Events("popups:popup-download-request-failed").empty(); });
	tool().SetNetworkEnabled(true);
	WaitFor([this] { return shown == Texts{"a"}; });
}

// The test runs a second time in a child process, which is killed while it replaces a complete popup by a newer one.
// The parent then starts from the cache folder that the child left behind.
TEST_F(DownloadTest, AKillDuringADownloadLeavesNothingThatCountsAsReady) {
	const auto define = [this](const std::string& version) {
		std::vector<PopupImage> images;
		for (const std::string name : {"first", "second"}) {
			services.Get<PopupService>()->AddImage(name, version);
			images.push_back({name, services.url("/popup-images/" + name), name});
		}
		Define("gift", Format(R"({{"hashHtml":"{0}","images":{1}}})", version, ToJson(images)));
	};
	const auto dieBetweenTheImages = [&] {
		define("new");
		services.Inject({.kind = FaultKind::Slow, .path = "/popup-images/second", .delay = 60});
		Start();
		tool().UpdatePopupList({"gift"});
		WaitFor([this] { return services.requests("/popup-images/second").size() == 2; });
		std::raise(SIGKILL);
	};
	define("old");
	Start();
	ASSERT_EQ(Download({"gift"}), Texts{});
	ASSERT_TRUE(Files::Exists(Cached("gift/done.bin")));

	const std::string temporary = std::filesystem::temp_directory_path();
	const std::string childDevices = Files::Join(folder.path(), "child");
	Files::CreateFolder(childDevices);
	setenv("TMPDIR", childDevices.c_str(), true);
	GTEST_FLAG_SET(death_test_style, "threadsafe");
	EXPECT_EXIT(dieBetweenTheImages(), testing::KilledBySignal(SIGKILL), "");
	setenv("TMPDIR", temporary.c_str(), true);
	Files::DeleteFolder(Cached("gift"), true);
	const std::filesystem::path leftRecord = Files::FilesIn(childDevices, "gift.metadata", true).at(0);
	std::filesystem::rename(leftRecord.parent_path(), Cached("gift"));
	ASSERT_EQ(Files::ReadAllBytes(Cached("gift/first")), "new");
	EXPECT_FALSE(Files::Exists(Cached("gift/done.bin")));

	define("new"); // the stored record has this hash already: only the missing marker tells that the folder is no good
	Start();
	ASSERT_EQ(Download({"gift"}), Texts{});
	EXPECT_EQ(Files::ReadAllBytes(Cached("gift/second")), "new");
	EXPECT_TRUE(Files::Exists(Cached("gift/done.bin")));
}

TEST_F(DownloadTest, AFullDiskFailsThePopupAndTheQueueGoesOn) {
	Define("a");
	Define("b");
	Start();
	{
		const FullDisk disk;
		EXPECT_EQ(Download({"a"}), Texts{"a"});
	}
	EXPECT_EQ(Events("popups:html-save-failed").at(0).At("popup_id"), "a");
	EXPECT_FALSE(Files::Exists(Cached("a/done.bin")));
	EXPECT_EQ(Download({"b"}), Texts{});
}

TEST_F(DownloadTest, SourcesShareADownloadAndKeepListsOfTheirOwn) {
	Define("a");
	Start();
	Texts told;
	for (const std::string source : {"shop", "news", "other"})
		tool().RegistryOnDownloadCallback({source, [&told, source](const auto&) { told.push_back(source); }});
	tool().UpdatePopupsToDownload({"shop", {"a", "a", ""}});
	tool().OverridePopupsToDownload({"news", {"a"}});
	WaitFor([&] { return !told.empty(); });
	EXPECT_EQ(told, (Texts{"shop", "news"}));
	EXPECT_EQ(services.requests("/api/v1/games/1/popups").size(), 1u);

	tool().RemovePopupsToDownload({"news", {"a"}});
	EXPECT_EQ(tool().GetPopupListBySource("news"), std::nullopt);
	EXPECT_EQ(tool().GetPopupListBySource("shop"), Texts{"a"});
	EXPECT_EQ(tool().downloadedPopupData(), std::vector{tool().TryGetPopupData("a")});

	dynamic_cast<ResourceManager&>(*tool().resourceManager()).CleanAllCache();
	WaitFor([] { return !Files::FolderExists(PTConfig::DefaultResourcesFolder()); });
}

TEST_F(DownloadTest, AHostsDownloaderTakesThePlaceOfTheUsualOne) {
	struct BundledImages : ResourceDownloader {
		using ResourceDownloader::ResourceDownloader;
		Task<bool> SaveAllExternalImage(Callback<RemoteImageData, std::string>) override { co_return true; }
	};
	DefineWithImage("a", "hero.png", "not served");
	Start();
	const auto config = std::make_shared<PTConfig>(service().configuration());
	config->downloaderBuilder = [usual = std::make_shared<PTConfig>(*config)](const auto& data, const std::string&) {
		return Make<BundledImages>(usual, data, CancellationToken());
	};
	const auto resources = Make<ResourceManager>(config, [] { return "en"; });
	resources->UpdatePopupsToDownload({"test", {"a"}});
	WaitFor([&] { return resources->IsResourcesAvailable("a"); });
	EXPECT_EQ(Files::ReadAllText(resources->GetPopupHtmlPath("a")), "hero.png\n");
	EXPECT_FALSE(resources->TransformPopup(*resources->GetPopupDataById("a"), {}, -1));
}

TEST_F(DownloadTest, TheClientFetchesTagsUnlessItIsPaused) {
	services.Get<PopupService>()->SetTag("shop", {"a", "b"});
	Start();
	std::optional<OnGetPopupsIdsWithTagsSuccessData> answer;
	std::vector<ApiError> errors;
	const auto fetch = [&] {
		api().GetPopupIdsWithTags(
			"pt&br", [&](const auto& data) { answer = data; }, [&](const ApiError& error) { errors.push_back(error); });
	};
	api().Pause();
	fetch();
	EXPECT_EQ(errors.at(0).statusCode, 403);
	api().Resume();
	fetch();
	WaitFor([&] { return answer.has_value(); });
	EXPECT_EQ(answer->tags.At("shop").ids, (Texts{"a", "b"}));
	const auto requests = services.requests("/api/v1/games/1/popups_tags");
	ASSERT_EQ(requests.size(), 1u);
	EXPECT_EQ(requests[0].Parameter("language"), "pt&br");

	services.Inject({.kind = FaultKind::Garbage, .path = "/api/v1/games/1/popups_tags"});
	fetch();
	WaitFor([&] { return errors.size() == 2; });
	EXPECT_EQ(errors[1].statusCode, 500);
	EXPECT_TRUE(errors[1].errorMessage.ends_with(" => response data: "));
}
