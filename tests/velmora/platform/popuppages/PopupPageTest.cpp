#include "kit/FullDisk.h"
#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "kit/TestServer.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/engine/picture/TexturePage.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/platform/popuppages/renderer/GifController.h"
#include "velmora/platform/popuppages/renderer/Timer.h"
#include "velmora/platform/popups/PopupsFixture.h"
#include "velmora/platform/popups/controllers/PopupController.h"
#include "velmora/platform/popups/display/OffersManager.h"

using namespace velmora::Popups;
using namespace std::string_literals;

namespace {

// One pixel: red for a tenth of a second, then blue.
const std::string Blinking = "GIF89a\1\0\1\0\x80\0\0\xFF\0\0\0\0\xFF"
							 "!\xF9\4\0\x0A\0\0\0,\0\0\0\0\1\0\1\0\0\2\2\x44\1\0"
							 "!\xF9\4\0\x0A\0\0\0,\0\0\0\0\1\0\1\0\0\2\2\x4C\1\0;"s;

// The device must be there before the engine starts.
struct WithDevice {
	TestDevice device;
};

struct PopupPage : WithDevice, PopupsFixture {
	PopupPage() {
		services.Get<PopupService>()->AddImage("blink", Blinking);
		popup.images = {{"blink.gif", services.url("/popup-images/blink"), "blink"}};
	}

	// Makes `popup` ready under a new id, with this page.
	void Prepare(const std::string& body) {
		if (!platform) {
			Start();
			tool().onPopupShowError().Bind([this](const PopupShowError& failure) { error = failure.reason; });
		}
		tool().HidePopup();
		error.clear();
		popup.identifier += "p";
		popup.html = "<body>" + body + "</body>";
		Define(popup.identifier, ToJson(popup));
		EXPECT_EQ(Download({popup.identifier}), Texts{});
	}
	// Until the page is shown, or has failed.
	bool Open(const std::string& body) {
		Prepare(body);
		tool().ShowPopup(popup.identifier, {});
		EXPECT_TRUE(StepUntil(engine, 0.05, [&] { return view().IsVisible() || !error.empty(); }));
		return error.empty();
	}

	// Without a window nobody else brings the textures.
	bool StreamUntil(const std::function<bool()>& test) {
		return StepUntil(engine, 0.05, [&] {
			TexturePages::BringNext();
			return test();
		});
	}
	template<class T>
	T& Part() {
		return *view().popupRoot()->FindInChildren<T>(true);
	}
	void Sell(const char* category, const Texts& skus) {
		popup.category = category;
		popup.products.clear();
		for (const std::string& sku : skus) popup.products.push_back({"id" + sku, "", 1, 5, Price{sku}});
	}

	Popup popup;
	std::string error;
};

TEST_F(PopupPage, ATapOnALinkReachesTheGameAndEndsThePage) {
	ASSERT_TRUE(Open("<a href='popuptool://claim?gift=7' style='left:10%;top:25%;width:50%;height:25%'>Claim</a>"))
		<< error;
	EXPECT_FALSE(device.rotation.portrait);
	Tap({90, 1200});
	Tap({300, 1460});
	EXPECT_TRUE(host->actions.empty());
	Tap({120, 1420});
	ASSERT_EQ(host->actions.size(), 1u);
	EXPECT_EQ(host->actions[0].name, "claim");
	EXPECT_FALSE(view().IsInitialized());
	EXPECT_TRUE(device.rotation.portrait);
}

TEST_F(PopupPage, EachKindOfLinkClosesThePageAndIsReported) {
	const struct {
		const char* href;
		const char* outcome; // the call-to-action event, if any
		const char* dismissal;
	} cases[] = {
		{"https://example.com/news?a=1", "popups:cta-popups-success", "dismissed-by-cta"},
		{"velmora://shop", "popups:cta-popups-success", "dismissed-by-cta"},
		{"file:///bin/sh", "popups:cta-popups-failed", "dismissed-by-cta"},
		{"popuptool://quit", nullptr, "dismissed-by-close-button"},
	};
	TestClock clock;
	for (const auto& each : cases) {
		SCOPED_TRACE(each.href);
		ASSERT_TRUE(Open(Format("<a href='{0}'></a>", each.href)));
		host->events.clear();
		clock.Pass(1.5);
		Tap({500, 500});
		EXPECT_FALSE(view().IsVisible());
		for (const std::string event : {"popups:cta-popups-success", "popups:cta-popups-failed"})
			EXPECT_EQ(Events(event).size(), each.outcome && event == each.outcome ? 1u : 0u);
		const AnalyticsParameters dismissal = Events("popups:popup-dismissed").at(0);
		EXPECT_EQ(dismissal.At("reason"), each.dismissal);
		EXPECT_EQ(dismissal.At("impression_duration"), "1500.000");
	}
	EXPECT_EQ(device.openedAddresses, Texts{"https://example.com/news?a=1"});
	EXPECT_EQ(host->actions.size(), 2u);
}

TEST_F(PopupPage, ClosingWaitsForTheBlockTimeWhichTheTimerCountsDown) {
	TestClock clock;
	popup.closeBlockTimeInSeconds = 3;
	ASSERT_TRUE(Open("<a href='popuptool://close'></a><span class='timer' endTimeBehavior='hide'></span>"));
	Tap({500, 500});
	EXPECT_EQ(Part<Timer>().timeText->text(), "3s");
	Play(28);
	EXPECT_FALSE(view().popupRoot()->FindNamed("span")->isActive());
	EXPECT_TRUE(view().IsVisible());
	clock.Pass(3);
	Input::Current().PressKey(Key::Escape);
	Play(3);
	EXPECT_FALSE(view().IsVisible());
	EXPECT_EQ(Events("popups:popup-dismissed").at(0).At("reason"), "dismissed-by-external-close");
}

TEST_F(PopupPage, ADeadlineWithAZoneCountsInUtc) {
	const TestClock clock; // at noon
	ASSERT_TRUE(Open("<span class='timer' endDateTime='2025-06-01T15:30:00+02:00'></span>"));
	Play(1);
	EXPECT_EQ(Part<Timer>().timeText->text(), "1h 30m 0s");
}

TEST_F(PopupPage, TheGameDrawsElementsThatNameItsRenderer) {
	struct Portraits : ICustomObjectRenderer {
		void Create(const CustomConfig& config, Object& element) override {
			if (config.internalText == "Ghost") throw ArgumentException("There is no such critter.");
			Object::Make(config.attributes.At("speciesId") + " " + config.internalText, &element);
		}
	};
	options.popupCustomObjectRenderers.Set("portrait", std::make_shared<Portraits>());
	ASSERT_TRUE(Open("<div custom-renderer='portrait' speciesId='fox'>Rusty</div><div custom-renderer='other'></div>"));
	EXPECT_TRUE(view().popupRoot()->FindNamed("fox Rusty"));
	EXPECT_FALSE(view().popupRoot()->FindInChildren<Label>(true));
	EXPECT_TRUE(log.Has(LogKind::Error, "does not have a renderer registered with the 'other' key."));

	EXPECT_FALSE(Open("<div custom-renderer='portrait'>Ghost</div>"));
	EXPECT_EQ(error, "There is no such critter.");
	EXPECT_FALSE(view().IsInitialized());
}

TEST_F(PopupPage, ASecondLoadIsRefusedAndLeavesTheFirstAlone) {
	Start();
	view().onPageFailedToLoad().Bind([this](const std::string& reason) { error = reason; });
	view().LoadHTMLString("<body><p>first</p></body>");
	view().LoadHTMLString("<body><p>second</p></body>");
	EXPECT_EQ(error, "webview is loading");
	EXPECT_TRUE(view().IsLoading());
	ASSERT_TRUE(RunUntil([this] { return !view().IsLoading(); }));
	EXPECT_EQ(Part<Label>().text(), "first");
}

TEST_F(PopupPage, AnAnnouncementLoadsOnlyWhileLoadingIsEnabled) {
	Prepare("<p>Hi</p>");
	const auto config = std::make_shared<PTConfig>(service().configuration());
	const auto controller = Make<PopupController>(tool().TryGetPopupData(popup.identifier),
		PopupControllerContext{config->webViewController, tool().resourceManager(), false, config, {}, config->logger});
	controller->Load();
	Play(3);
	EXPECT_FALSE(view().IsLoading() || view().IsInitialized());
	controller->SetLoadingEnabled(true);
	EXPECT_TRUE(RunUntil([&] { return controller->isLoaded(); }));
	controller->Dispose();
}

TEST_F(PopupPage, ARemotePictureIsSavedCappedAndAnimated) {
	TestServer server;
	server.Answer("GET", "/img/a.gif", {.body = Blinking});
	ASSERT_TRUE(Open("<img src='" + server.url("/img/a.gif") + "' style='width:50%;max-width:25%'>")) << error;
	EXPECT_TRUE(Files::Exists(Cached(popup.identifier + "/img-a.gif")));
	EXPECT_EQ(Part<Image>().object().Find<Rectangle>()->size(), Vector2(270, 270));
	for (const std::size_t frame : {1, 0})
		EXPECT_TRUE(StreamUntil([&] { return Part<GifController>().currentFrame() == frame; }));
}

TEST_F(PopupPage, OnAFullDiskARemotePictureIsShownNevertheless) {
	Prepare(Format("<img src='{0}'>", services.url("/popup-images/blink")));
	bool isShown = false;
	{
		const FullDisk disk;
		tool().ShowPopup(popup.identifier, {});
		isShown = StepUntil(engine, 0.05, [&] { return view().IsVisible() || !error.empty(); }) && error.empty();
	}
	EXPECT_TRUE(isShown) << error;
}

TEST_F(PopupPage, APageCannotReadOutsideItsFolderAndIsTriedThreeTimes) {
	const std::string secret = PTConfig::DefaultResourcesFolder() + "/secret.gif";
	Prepare("");
	Files::WriteAllBytes(secret, Blinking);
	int failures = 0;
	view().onPageFailedToLoad().Bind([&](const std::string&) { ++failures; });
	for (const std::string& location : {"../secret.gif"s, secret}) {
		EXPECT_FALSE(Open("<img src='" + location + "'>"));
		EXPECT_EQ(error, "Unable to load local resource: " + location);
	}
	EXPECT_EQ(failures, 6);
	EXPECT_TRUE(Open("<img src='blink.gif'>"));
}

TEST_F(PopupPage, WithoutADefaultFontEveryFamilyNeedsItsOwn) {
	options.popupFonts = {{"Square", "text"}};
	EXPECT_TRUE(Open("<p style='font-family:Square'>Hi</p>"));
	EXPECT_FALSE(Open("<p style='font-family:round'>Hi</p>"));
	EXPECT_EQ(error, "missing-font-round");
}

TEST_F(PopupPage, AVideoPlaysInItsPanel) {
	TestServer server;
	server.Answer("GET", "/clip", {.body = Files::ReadAllBytes("tests/velmora/platform/popuppages/clip.mp4")});
	ASSERT_TRUE(Open("<source type='video/mp4' src='" + server.url("/clip") + "'/>"));
	EXPECT_TRUE(StreamUntil([&] { return static_cast<bool>(Part<Image>().sprite()); }));
}

TEST_F(PopupPage, OffersShowTheirPricesOrSayWhyNot) {
	const std::string body = "<p>{{offer-price-2}} or {{offer-price-1}}</p>";
	Sell(Popup::PopupCategoryDecoyOffers, {"1", "2"});
	ASSERT_TRUE(Open(body)) << error;
	EXPECT_EQ(Part<Label>().text(), "$2 or $1");

	const struct {
		const char* category;
		Texts skus;
		const char* error;
	} refusals[] = {
		{Popup::PopupCategoryPersonalOffers, {"1", "2"}, "offer-error"},
		{Popup::PopupCategoryPersonalOffers, {}, "offer-not-available"},
		{Popup::PopupCategoryPersonalOffers, {"gone"}, "offer-price-not-found"},
		{Popup::PopupCategoryDecoyOffers, {"1", "gone"}, "offer-price-not-found"},
	};
	for (const auto& each : refusals) {
		Sell(each.category, each.skus);
		Open(body);
		EXPECT_EQ(error, each.error);
	}
	EXPECT_EQ(Events("popups:personaloffer-price-localization-failed").at(0).At("offer_id"), "gone");
	EXPECT_EQ(Events("popups:decoyoffer-price-localization-failed").at(0).At("order_id"), "1");
}

TEST_F(PopupPage, AnOfferThatIsSoldOutOnTheDeviceIsNotLoaded) {
	Sell(Popup::PopupCategoryPersonalOffers, {"1"});
	Prepare("<p>{{offer-price-1}}</p>");
	OffersManager(platform->logger, tool()).DecreaseSupply(tool().TryGetPopupData(popup.identifier)->offers[0]);
	EXPECT_EQ(FromBase64(Files::ReadAllText(Folders::Current().persistent + "/offers/product_data/id1.txt")),
		R"({"sku":"1","initial_supply":"5","supply":"0"})");
	tool().ShowPopup(popup.identifier, {});
	EXPECT_TRUE(log.Has(LogKind::Warning, "Offer supply not available, popup: p"));
	EXPECT_TRUE(Events("popups:offer-validation-success").empty());
}

} // namespace
