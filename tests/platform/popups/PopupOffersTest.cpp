/*
 * Runs popups, rules and offers against the fixture's services, from the download to the action in
 * the game. A test first describes its popups to PopupService, then calls Start, which signs in
 * and waits for the rules. The Host plays the game and records each analytics event under its
 * name, and shown collects the ids of delivered popups. Most checks read these records or the
 * files in the cache folder. A second Start in the same test acts as a restart that keeps the
 * saved data and the cache.
 */
#include "platform/popups/PopupOffers.h"
#include "engine/EngineComponents.h"
#include "engine/assets/Assets.h"
#include "engine/device/Files.h"
#include "engine/ui/Button.h"
#include "kit/OnlineFixture.h"
#include "platform/analytics/AnalyticsOptions.h"
#include "platform/popups/PopupTool.h"
#include "platform/popups/offers/OffersTool.h"
#include "services/PopupService.h"

using namespace Velmora;
using namespace Velmora::Popups;
using Texts = std::vector<std::string>;

namespace {

// The link becomes the Button that tests look for and submit.
constexpr char Page[] =
	R"(<html><body><a href="popuptool://claim?gift=7" style="width:50%;height:10%">Claim</a></body></html>)";

// Plays the game's part, and listens to analytics.
struct Host : IPopupGameHandler, IAnalyticsLogger {
	void ExecutePopupClickAction(const PopupAction& action) override { actions.push_back(action); }
	bool MayGameShowPopups() override { return mayShow; }
	bool ValidatePopup(const Popup*, const Offer*) override { return true; }
	std::string GetLocalizedPriceFromSku(const std::string&) override { return "$1.99"; }
	void LogEvent(const std::string& name, const AnalyticsParameters& parameters, bool) override {
		events[name].push_back(parameters);
	}

	// Set to false by a test to let the game refuse popups for a while.
	bool mayShow = true;
	std::vector<PopupAction> actions;
	std::map<std::string, std::vector<AnalyticsParameters>> events;
};

} // namespace

class PopupOffersTest : public OnlineFixture {
protected:
	PopupOffersTest() {
		Catalogue::Open({"build/content"});
		RegisterEngineComponents();
	}

	// Adds a popup to the service; the JSON holds its further members.
	void Define(const std::string& id, std::string_view members = "{}") {
		JsonValue popup = JsonValue::Parse(members);
		popup["id"] = id;
		// A member that the test passes wins over these defaults. The hash stays 1 unless a test
		// changes it, so defining a popup again does not by itself make it a new version.
		if (!popup.Find("html")) popup["html"] = Page;
		if (!popup.Find("hashHtml")) popup["hashHtml"] = "1";
		services.Get<PopupService>()->AddPopup(popup);
	}
	void DefineWithImage(
		const std::string& id, const std::string& fileName, const std::string& served, const char* hash = "1") {
		const std::string image = ToJson(PopupImage{fileName, services.url("/popup-images/" + served), "hero"});
		// Format turns doubled braces into single ones, so the page itself is {{hero}}, a
		// placeholder for the image with that id.
		Define(id, Format(R"({{"hashHtml":"{0}","html":"{{{{hero}}}}","images":[{1}]}})", hash, image));
	}
	// "stage_won" from stage 5 on shows the popup "gift", once a day.
	void DefineGiftRule() {
		Define("gift");
		// Rule 12 needs both criteria: 2 compares the event's stage with 5, and 3 wants action 7
		// to have run less than once within a day. The payload is JSON inside a JSON string, hence
		// its escaped quotes.
		services.Get<PopupService>()->SetRules(JsonValue::Parse(R"({
			"triggers":[{"id":1,"event_name":"stage_won","rules":[{"id":12,"criteria":[{"id":2},{"id":3}],"action":{"id":7}}]}],
			"criteria":[{"id":2,"operation":["!event.stage","$GEQ","5"]},
				{"id":3,"operation":["!counter.days.1.actions.7","$LT","1"]}],
			"actions":[{"id":7,"type":"liveops-popup","payload":"{\"popupId\":\"gift\"}"}]})"));
	}

	void Start() {
		// After a restart the tests count only the events of the new session. The list of shown
		// popups is kept.
		host->events.clear();
		SignIn(Builder()
				.WithAnalytics({.loggers = {host}})
				.WithLiveOps({1, "token"})
				.WithPopupOffers({.popupFonts = {{"default", "text"}}, .popupGameHandler = host}));
		platform->popups->onPopupDelivered().Bind([this](const std::string& id) { shown.push_back(id); });
		// An event sent before the rules have arrived would find none to match.
		WaitFor([this] { return !Events("ra:get-rules-success").empty(); });
	}
	// Returns the ids that failed.
	Texts Download(const Texts& ids) {
		Texts failed;
		std::size_t ready = 0;
		const DownloadCallbacks callbacks{
			"test", [&](const auto&) { ++ready; }, [&](const auto& error) { failed.push_back(error.id); }};
		ResourceManager& resources = *tool().resourceManager();
		resources.RegistryOnDownloadCallback(callbacks);
		resources.RegistryOnDownloadErrorCallback(callbacks);
		resources.UpdatePopupsToDownload({"test", ids});
		// Waits for one popup after the other, so that each gets the full waiting time even in a
		// list of a hundred.
		for (std::size_t count = 1; count <= ids.size(); ++count)
			WaitFor([&] { return ready + failed.size() >= count; });
		// The callbacks refer to local variables and must be gone before these are. The name is
		// the one they were registered with.
		resources.RemoveOnDownloadCallback("test");
		resources.RemoveOnDownloadErrorCallback("test");
		return failed;
	}

	// Looked up at each call, since Start signs in again and a reference kept from before could
	// belong to the former platform.
	PopupTool& tool() { return dynamic_cast<PopupOffers&>(*platform->popups).popupTool(); }
	// A name that was not logged yet gets an empty list, so a test can ask for its size at any
	// time. Events with another prefix have to be read from the host directly.
	std::vector<AnalyticsParameters>& Events(const std::string& name) { return host->events["popupoffers:" + name]; }
	static std::string Cached(const std::string& path) { return Files::Join(PTConfig::DefaultResourcesFolder(), path); }

	const std::shared_ptr<Host> host = std::make_shared<Host>();
	Texts shown;
};

TEST_F(PopupOffersTest, AnEventShowsAPopupWhoseActionReachesTheHost) {
	DefineGiftRule();
	Start();
	ASSERT_FALSE(tool().IsPopupDownloaded("gift")) << "the request is meant to wait for the download";
	platform->analytics->SendEvent("stage_won", {{"stage", "4"}});
	// Stage 4 is below 5, so the rule is evaluated and logged, but does not match.
	EXPECT_EQ(Events("ra:eligible-rules").back().At("rules"), R"({"12" : {"CriteriaMatch":false,"RuleEnabled":true}})");
	platform->analytics->SendEvent("stage_won", {{"stage", "5"}});
	WaitFor([this] { return tool().popupVisible(); });
	EXPECT_EQ(shown, Texts{"gift"});
	EXPECT_EQ(Events("popups:show-popups-success").at(0).At("impression"), "null-impression");

	Button* button = engine.world.Find<Button>();
	ASSERT_TRUE(button);
	// Submits the button directly, so the test does not depend on where the link lies on the
	// screen.
	button->OnSubmit();
	WaitFor([this] { return !host->actions.empty(); });
	EXPECT_EQ(host->actions[0].name, "claim");
	EXPECT_EQ(host->actions[0].metadata.At("gift"), "7");
	EXPECT_FALSE(tool().popupVisible());

	Start(); // the count of the action outlasts the restart
	platform->analytics->SendEvent("stage_won", {{"stage", "6"}});
	// Stage 6 would be high enough, but the count of action 7 is already 1 and no longer below 1.
	// The rule is evaluated once and runs nothing.
	EXPECT_EQ(Events("ra:eligible-rules").size(), 1u);
	EXPECT_TRUE(Events("ra:actions-executed").empty());
}

TEST_F(PopupOffersTest, AHundredWaitingPopupsShowOnceEach) {
	Texts ids;
	for (std::size_t number = 0; number < Scheduler::MaxWaitingPopups; ++number) {
		// The zeros make the order of the texts that of the numbers, which the comparison after
		// the sorting relies on; without them p10 would come before p2.
		ids.push_back(Format("p{0:000}", number));
		Define(ids.back());
	}
	Start();
	ASSERT_EQ(Download(ids), Texts{});
	// No frame passes between these calls, so nothing leaves the queue while it fills up. The
	// request after the last place is refused at once, before it matters that no such popup
	// exists.
	for (const std::string& id : ids) tool().scheduler()->EnqueueRequestToShowPopup(id);
	tool().scheduler()->EnqueueRequestToShowPopup("one more");
	EXPECT_EQ(Events("popups:show-popups-failed").at(0).At("reason"), "popup-already-visible-and-max-queue");
	for (std::size_t count = 1; count <= ids.size(); ++count) {
		WaitFor([&] { return shown.size() == count; });
		// Hiding a popup makes room for the next. As the number is checked after each one, a popup
		// that came twice would show up in the sorted list.
		tool().HidePopup();
	}
	std::ranges::sort(shown);
	EXPECT_EQ(shown, ids);
	EXPECT_FALSE(tool().hasPendingPopups());
}

TEST_F(PopupOffersTest, APopupThatIsRefusedWhileItLoadsIsShownLater) {
	Define("a");
	Define("b");
	Start();
	Download({"a", "b"});
	tool().ShowPopup("a", {});
	// The request was accepted while the game still allowed popups, so the refusal meets a page
	// that is already loading. The popup goes back to waiting and appears without a second
	// request.
	host->mayShow = false;
	WaitFor([this] { return !Events("popups:load-popup-disabled-by-game").empty(); });
	EXPECT_EQ(shown, Texts{});
	host->mayShow = true;
	WaitFor([this] { return shown == Texts{"a"}; });
	tool().HidePopup();
	// The first page has to be gone from the world before the second is asked for.
	WaitFor([this] { return !engine.world.Find<Button>(true); });

	tool().ShowPopup("b", {});
	// The same course with another cause: the loading fails without a network, and the popup is
	// shown once there is one.
	tool().SetNetworkEnabled(false);
	WaitFor([this] { return !Events("popups:load-popup-failed").empty(); });
	tool().SetNetworkEnabled(true);
	WaitFor([this] { return shown == Texts{"a", "b"}; });
}

TEST_F(PopupOffersTest, AnOfferIsShownWithItsPrice) {
	Define("sale", R"({"category":"CATEGORY_PERSONAL_OFFER","offerId":"o","offers":[{"id":"p","price":{"sku":"gems"}}],
		"html":"<html><body><p>{{offer-price-1}}</p></body></html>"})");
	services.Get<PopupService>()->AddOffer(JsonValue::Parse(R"({"id":"o"})"));
	Start();
	Download({"sale"});
	std::vector<int> errors;
	for (const char* id : {"sale", "unknown", ""}) {
		// The callback answers within the call, so the codes can be compared without a step. No
		// error is noted as 0; an unknown id and an empty one both give 404.
		dynamic_cast<IPopupsInternal&>(*platform->popups).TryShowingPopupById(id, [&](const auto& error) {
			errors.push_back(error ? error->errorCode : 0);
		});
	}
	EXPECT_EQ(errors, (std::vector{0, 404, 404}));
	WaitFor([this] { return shown == Texts{"sale"}; });
	// Read after the popup was shown, when the Host's price has replaced the placeholder in the
	// cached page.
	EXPECT_EQ(Files::ReadAllText(Cached("sale/index.html")), "<html><body><p>$1.99</p></body></html>\n");
	WaitFor([this] { return tool().cachedOffers().size() == 1; });
}

TEST_F(PopupOffersTest, ReusesOnlyCompleteAndCurrentFolders) {
	services.Get<PopupService>()->AddImage("hero", "pixels");
	for (const char* id : {"same", "changed", "killed", "dropped"}) DefineWithImage(id, "resources/hero.png", "hero");
	Start();
	Download({"same", "changed", "killed", "dropped"});
	// The placeholder has become the image's file name. The folder resources/ is dropped from it,
	// so the image lies beside the page.
	EXPECT_EQ(Files::ReadAllText(Cached("same/index.html")), "hero.png\n");

	// From here on old and new content differ, which tells a reused folder from one that was
	// downloaded again.
	services.Get<PopupService>()->AddImage("hero", "new pixels");
	DefineWithImage("changed", "hero.png", "hero", "2");
	// This file marks a complete folder. Without it the folder looks like a download that was cut
	// short.
	Files::Delete(Cached("killed/done.bin"));
	Start();
	Download({"same", "changed", "killed"});
	// Same hash and a complete folder: the old image stays, although the service has a new one.
	// The next two were fetched again, one for its new hash, the other for its missing mark.
	EXPECT_EQ(Files::ReadAllBytes(Cached("same/hero.png")), "pixels");
	EXPECT_EQ(Files::ReadAllBytes(Cached("changed/hero.png")), "new pixels");
	EXPECT_EQ(Files::ReadAllBytes(Cached("killed/hero.png")), "new pixels");
	// The service still has this popup, but it was not in the second list, and that removes its
	// folder.
	EXPECT_FALSE(Files::FolderExists(Cached("dropped")));
}

TEST_F(PopupOffersTest, FailedAndHostilePopupsNeverCountAsReady) {
	services.Get<PopupService>()->AddImage("hero", "pixels");
	DefineWithImage("missing", "hero.png", "nothing");
	// Dropping resources/ from this name leaves ../stolen, which would lie outside the popup's own
	// folder.
	DefineWithImage("escapes", "..resources//stolen", "hero");
	// An image with the name of the mark would make an incomplete folder look complete.
	DefineWithImage("forges", "done.bin", "hero");
	Define("rolling", R"({"category":"CATEGORY_ROLLING_OFFER"})");
	// As a folder name this id means the parent of the cache, where the file save is written
	// below. That file has to survive.
	Define("..");
	Start();
	const std::string save = Cached("../save");
	Files::WriteAllText(save, "progress");
	const Texts ids{"missing", "escapes", "forges", "rolling", "..", "undefined"};
	// Each id is reported as failed, in the order in which it was asked for. The last one was not
	// defined at all.
	EXPECT_EQ(Download(ids), ids);
	EXPECT_EQ(Events("popups:image-download-failed").at(0).At("reason"), "NotFound");
	EXPECT_EQ(Files::FilesIn(PTConfig::DefaultResourcesFolder(), "done.bin", true), Texts{});
	EXPECT_FALSE(Files::Exists(Cached("stolen")));
	EXPECT_TRUE(Files::Exists(save));
}

TEST_F(PopupOffersTest, FailedFetchesLeaveTheRulesInForce) {
	DefineGiftRule();
	Start();
	std::size_t failures = 0;
	for (const Fault& fault : {Fault{.kind = FaultKind::Error, .status = 404}, Fault{.kind = FaultKind::Garbage}}) {
		services.ClearFaults();
		services.Inject(fault);
		// One step of ten minutes makes the next fetch of the rules due, and it runs into the
		// fault.
		engine.Step(600);
		++failures;
		WaitFor([&] { return Events("ra:get-rules-failed").size() >= failures; });
		// Stage 1 does not match, so no popup gets in the way. That the event is evaluated at all
		// shows that the earlier rules are still there: one evaluation after the first failure,
		// two after the second.
		platform->analytics->SendEvent("stage_won", {{"stage", "1"}});
		EXPECT_EQ(Events("ra:eligible-rules").size(), failures);
	}
}

TEST_F(PopupOffersTest, OneExclusiveActionRunsAndOwnEventsDoNotRecurse) {
	// The trigger is the event that the evaluation itself logs. Sent by the game it starts the
	// rules; logged by the evaluation it must not, or the actions would run more than once.
	services.Get<PopupService>()->SetRules(JsonValue::Parse(R"({
		"triggers":[{"id":1,"event_name":"popupoffers:ra:eligible-rules","rules":[
			{"id":1,"criteria":[{"id":5},{"id":99}],"action":{"id":1}},{"id":2,"action":{"id":1}},{"id":3,"action":{"id":2}}]}],
		"criteria":[{"id":5,"operation":["$malformed"]}],
		"actions":[{"id":1,"type":"a"},{"id":2,"type":"b","composable":true}]})"));
	Start();
	platform->analytics->SendEvent("popupoffers:ra:eligible-rules");
	ASSERT_EQ(Events("ra:actions-executed").size(), 1u);
	// The keys are the ids of the rules. Rule 1 runs although one of its criteria is malformed and
	// the other does not exist. Rule 2 is left out, because an action that is not composable has
	// already been chosen, while the composable one of rule 3 runs beside it.
	EXPECT_EQ(Events("ra:actions-executed")[0].At("actions"),
		R"({"1" : {"ActionId":1,"ActionType":"a"},"3" : {"ActionId":2,"ActionType":"b"}})");
	EXPECT_EQ(Events("ra:error-malformed-criteria").size(), 1u);
	EXPECT_EQ(Events("ra:error-missing-criteria").size(), 1u);
}

TEST_F(PopupOffersTest, OnlyOffersThatCanBeSoldAreValid) {
	// One offer can be sold. The others lack a supply, a price or products, and are refused in
	// this order with a reason each.
	for (const char* offer :
		{R"({"id":"good","products":[{"id":"a","price":{"sku":"s"},"initialSupply":2,"supply":1}]})",
			R"({"id":"soldOut","products":[{"id":"b","price":{"sku":"s"},"initialSupply":2}]})",
			R"({"id":"free","products":[{"id":"c"}]})", R"({"id":"empty","products":[]})"})
		services.Get<PopupService>()->AddOffer(JsonValue::Parse(offer));
	Start();
	OffersModule& offers = dynamic_cast<PopupOffers&>(*platform->offers).offersTool().offersModule();
	Texts reasons;
	// Bound before GetOffers, so that no refusal is missed.
	offers.onOfferNotValid.Bind([&](const OfferNotValidArgs& refused) { reasons.push_back(refused.message); });
	offers.GetOffers({}, {});
	WaitFor([&] { return !offers.offers().empty(); });
	EXPECT_EQ(offers.offers().size(), 1u);
	EXPECT_EQ(reasons,
		(Texts{"OffersManager: ValidateOffers: Offer supply not available", "Product c price is null",
			"Offer empty list of products is empty"}));
	EXPECT_EQ(host->events["liveops_sdk:offers:offer_valid"].at(0).At("is_valid"), "True");
}

TEST_F(PopupOffersTest, DownloadsWaitForTheNetwork) {
	Define("a");
	Start();
	tool().SetNetworkEnabled(false);
	tool().UpdatePopupList({"a"});
	tool().ShowPopup("a", {});
	// Gives a wrong request the time to appear. Both calls above must be kept, not dropped, as
	// nothing repeats them after the network is back.
	for (int frame = 0; frame < 5; ++frame) engine.Step(FrameLength);
	EXPECT_TRUE(Events("popups:popup-download-request").empty());
	tool().SetNetworkEnabled(true);
	WaitFor([this] { return shown == Texts{"a"}; });
}

TEST_F(PopupOffersTest, AForcedPopupGoesBeforeThoseThatWait) {
	Define("first");
	Define("waiting", R"({"category":"CATEGORY_DECOY_OFFER",
		"offers":[{"id":"p","price":{"sku":"a"}},{"id":"q","price":{"sku":"b"}}]})");
	Define("forced");
	Start();
	Download({"first", "waiting", "forced"});
	tool().ShowPopup("first", {});
	tool().ShowPopup("waiting", {});
	// No frame has passed since the first request, yet that one keeps its place: the forced popup
	// overtakes only those waiting behind it.
	tool().scheduler()->ForceShowPopup("forced");
	for (std::size_t count = 1; count <= 3; ++count) {
		WaitFor([&] { return shown.size() == count; });
		tool().HidePopup();
	}
	EXPECT_EQ(shown, (Texts{"first", "forced", "waiting"}));
}

TEST_F(PopupOffersTest, TheSampleOfEachCategoryIsShownWithItsPrices) {
	services.Get<PopupService>()->AddSamples("tools/services/samples", services.url());
	Start();
	const Texts samples{"announcement", "personal", "decoy"};
	ASSERT_EQ(Download(samples), Texts{});
	for (const std::string& id : samples) tool().ShowPopup(id, "");
	for (std::size_t count = 1; count <= samples.size(); ++count) {
		WaitFor([&] { return shown.size() == count && tool().popupVisible(); });
		// Braces left in the cached page would mean that a placeholder was not filled in.
		EXPECT_FALSE(Files::ReadAllText(Cached(shown.back() + "/index.html")).contains("{{"));
		tool().HidePopup();
	}
	// The order is left open; what counts is that each sample was shown exactly once.
	EXPECT_TRUE(std::ranges::is_permutation(shown, samples));
}
