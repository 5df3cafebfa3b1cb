#include "velmora/engine/ui/Button.h"
#include "velmora/platform/popups/PopupsFixture.h"

using namespace velmora::Popups;

class SchedulerTest : public PopupsFixture {};
class SchedulerLong : public PopupsFixture {};

TEST_F(SchedulerLong, AHundredWaitingPopupsShowOnceEach) {
	Texts ids;
	for (std::size_t number = 0; number < Scheduler::MaxWaitingPopups; ++number) {
		ids.push_back(Format("p{0:000}", number));
		Define(ids.back());
	}
	Start();
	ASSERT_EQ(Download(ids), Texts{});
	for (const std::string& id : ids) tool().scheduler()->EnqueueRequestToShowPopup(id);
	tool().scheduler()->EnqueueRequestToShowPopup("one more");
	EXPECT_EQ(Events("popups:show-popups-failed").at(0).At("reason"), "popup-already-visible-and-max-queue");
	for (std::size_t count = 1; count <= ids.size(); ++count) {
		WaitFor([&] { return shown.size() == count; });
		tool().HidePopup();
	}
	std::ranges::sort(shown);
	EXPECT_EQ(shown, ids);
	EXPECT_FALSE(tool().hasPendingPopups());
}

TEST_F(SchedulerTest, APopupThatIsRefusedWhileItLoadsIsShownLater) {
	Define("a");
	Define("b");
	Start();
	Download({"a", "b"});
	tool().ShowPopup("a", {});
	host->mayShow = false;
	WaitFor([this] { return !Events("popups:load-popup-disabled-by-game").empty(); });
	EXPECT_EQ(shown, Texts{});
	host->mayShow = true;
	WaitFor([this] { return shown == Texts{"a"}; });
	tool().HidePopup();
	WaitFor([this] { return !engine.world.Find<Button>(true); });

	tool().ShowPopup("b", {});
	tool().SetNetworkEnabled(false);
	WaitFor([this] { return !Events("popups:load-popup-failed").empty(); });
	tool().SetNetworkEnabled(true);
	WaitFor([this] { return shown == Texts{"a", "b"}; });
}

TEST_F(SchedulerTest, APopupIsPutOffWhenTheGameThrows) {
	struct Game : PopupHost {
		bool MayGameShowPopups() override {
			if (++calls == 3) throw Exception("when the page has loaded");
			return true;
		}
		int calls = 0;
	};
	options.popupGameHandler = std::make_shared<Game>();
	Define("a");
	Start();
	Download({"a"});
	tool().ShowPopup("a", {});
	WaitFor([this] { return shown == Texts{"a"}; });
}

TEST_F(SchedulerTest, APopupOnScreenStaysWhileTheGameRefusesOthers) {
	Define("a");
	Define("b");
	Start();
	Download({"a", "b"});
	Texts reasons;
	tool().onPopupEnded().Bind([&](const PopupEnd& popup) {
		if (!popup.reason.empty()) reasons.push_back(popup.reason);
	});
	tool().ShowPopup("a", {});
	WaitFor([this] { return shown == Texts{"a"}; });
	host->mayShow = false;
	for (const char* id : {"a", "b"}) tool().ShowPopup(id, {});
	EXPECT_EQ(reasons, Texts{"popup-already-visible"});
	Tap({100, 1900});
	EXPECT_EQ(host->actions.size(), 1u);

	host->mayShow = true;
	WaitFor([this] { return shown == Texts{"a", "b"}; });
}

TEST_F(SchedulerTest, APopupThatIsRequestedAgainWhileItsTurnBeginsIsShownOnce) {
	const Texts ids{"a", "b", "c", "d"};
	for (const std::string& id : ids) Define(id);
	Start();
	Download(ids);
	for (const std::string& id : ids) tool().ShowPopup(id, {});
	WaitFor([this] { return shown == Texts{"a"}; });
	tool().HidePopup();
	WaitFor([this] { return !Events("popups:show-popups-dequeued").empty(); });
	tool().ShowPopup("b", {});
	for (std::size_t count = 2; count <= ids.size(); ++count) {
		WaitFor([&] { return shown.size() == count; });
		tool().HidePopup();
	}
	std::ranges::sort(shown);
	EXPECT_EQ(shown, ids);
}

TEST_F(SchedulerTest, APopupThatIsHiddenOrFailsWhileItLoadsCanBeRequestedAgain) {
	Define("a");
	Start();
	Download({"a"});
	Texts reasons;
	tool().onPopupEnded().Bind([&](const PopupEnd& popup) { reasons.push_back(popup.reason); });
	tool().ShowPopup("a", {});
	tool().HidePopup();
	ASSERT_EQ(reasons, Texts{"popup-hidden"});

	const std::string page = Files::ReadAllText(Cached("a/index.html"));
	Files::Delete(Cached("a/index.html"));
	tool().ShowPopup("a", {});
	WaitFor([&] { return reasons.size() == 2; });
	Files::WriteAllText(Cached("a/index.html"), page);
	tool().ShowPopup("a", {});
	WaitFor([this] { return shown == Texts{"a"}; });
}

TEST_F(SchedulerTest, AnOfferIsObsoleteOnceItIsOverNotBeforeItStarts) {
	const std::string offer = R"("category":"CATEGORY_PERSONAL_OFFER","offers":[{"id":"p","price":{"sku":"gems"}}])";
	Define("over", "{" + offer + R"(,"endDate":"2001-01-01T00:00:00Z"})");
	Define("yet to start", "{" + offer + R"(,"startDate":"2999-01-01T00:00:00Z"})");
	Start();
	Download({"over", "yet to start"});
	std::map<std::string, bool> drops;
	tool().onPopupEnded().Bind([&](const PopupEnd& popup) { drops[popup.popupId] = popup.isDone; });
	for (const char* id : {"over", "yet to start"}) tool().ShowPopup(id, {});
	WaitFor([&] { return drops.size() == 2; });
	EXPECT_EQ(drops, (std::map<std::string, bool>{{"over", true}, {"yet to start", false}}));
}

TEST_F(SchedulerTest, ARequestWaitsForADownloadOnlyUntilThatHasFailed) {
	Start();
	Texts reasons;
	tool().onPopupShowError().Bind([&](const PopupShowError& error) { reasons.push_back(error.reason); });
	tool().UpdatePopupList({"late"});
	tool().ShowPopup("late", {});
	WaitFor([&] { return !reasons.empty(); });
	EXPECT_EQ(reasons, Texts{"popup-not-downloaded"});
	EXPECT_FALSE(tool().hasPendingPopups());

	Define("late");
	tool().OverridePopupsToDownload({"test", {"late"}});
	tool().ShowPopup("late", {});
	WaitFor([this] { return shown == Texts{"late"}; });
}

TEST_F(SchedulerTest, AnOfferIsShownWithItsPrice) {
	Define("sale", R"({"category":"CATEGORY_PERSONAL_OFFER","offerId":"o","offers":[{"id":"p","price":{"sku":"gems"}}],
		"html":"<html><body><p>{{offer-price-1}}</p></body></html>"})");
	services.Get<PopupService>()->AddOffer(JsonValue::Parse(R"({"id":"o"})"));
	Start();
	Download({"sale"});
	Texts errors;
	for (const char* id : {"sale", "unknown", ""}) {
		dynamic_cast<IPopupsInternal&>(*platform->popups).TryShowingPopupById(id, [&](const auto& error) {
			errors.push_back(error ? error->ToText() : "");
		});
	}
	EXPECT_EQ(errors,
		(Texts{"", "404: Popup with ID 'unknown' not found in cache", "404: Popup ID cannot be null or empty"}));
	WaitFor([this] { return shown == Texts{"sale"}; });
	EXPECT_EQ(Files::ReadAllText(Cached("sale/index.html")), "<html><body><p>$gems</p></body></html>\n");
	WaitFor([this] { return tool().cachedOffers().size() == 1; });
}

TEST_F(SchedulerTest, AForcedPopupGoesBeforeThoseThatWait) {
	Define("first");
	Define("waiting", R"({"category":"CATEGORY_DECOY_OFFER",
		"offers":[{"id":"p","price":{"sku":"a"}},{"id":"q","price":{"sku":"b"}}]})");
	Define("forced");
	Start();
	Download({"first", "waiting", "forced"});
	tool().ShowPopup("first", {});
	tool().ShowPopup("waiting", {});
	for (const char* id : {"unknown", "forced"}) tool().scheduler()->ForceShowPopup(id);
	for (std::size_t count = 1; count <= 3; ++count) {
		WaitFor([&] { return shown.size() == count; });
		tool().HidePopup();
	}
	EXPECT_EQ(shown, (Texts{"first", "forced", "waiting"}));
}

TEST_F(SchedulerTest, TheSampleOfEachCategoryIsShownWithItsPricesAndCanBeTapped) {
	services.Get<PopupService>()->AddSamples("build/samples", services.url());
	Start();
	const Texts samples{"announcement", "personal", "decoy"};
	for (const std::string& id : samples) platform->analytics->SendEvent("sample_" + id);
	for (std::size_t count = 1; count <= samples.size(); ++count) {
		WaitFor([&] { return shown.size() == count && tool().popupVisible(); });
		EXPECT_FALSE(Files::ReadAllText(Cached(shown.back() + "/index.html")).contains("{{"));
		Tap({540, 420}); // the caption of a button on each of them
		EXPECT_EQ(host->actions.size(), count) << shown.back();
	}
	EXPECT_TRUE(std::ranges::is_permutation(shown, samples));
}

TEST_F(SchedulerTest, RefusalsReachTheHostWithTheirReasons) {
	Define("a");
	Define("b");
	Define("offer", R"({"category":"CATEGORY_PERSONAL_OFFER"})");
	options.popupGameHandler = nullptr;
	Start();
	Download({"a", "b", "offer"});
	tool().ShowPopup("offer", {});
	EXPECT_EQ(Events("popups:load-popup-failed").at(0).At("reason"), "null-popup-game-handler");

	Texts reasons;
	tool().onPopupShowError().Bind([&](const PopupShowError& error) { reasons.push_back(error.reason); });
	for (const char* id : {"", "unwanted", "a", "b", "b"}) tool().ShowPopup(id, {});
	EXPECT_EQ(reasons, (Texts{"null-popupid", "unknown-popup-id", "popup-already-visible-and-duplicated-id-in-queue"}));
	EXPECT_EQ(Events("popups:show-popups-failed-callback-invoked").size(), 3u);
}
