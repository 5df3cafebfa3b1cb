/*
 * Takes popup pages from their HTML to a view that can be tapped, in an engine without a window.
 * Open writes the page through the Host, creates a controller for it and steps the engine until
 * the page is visible or has failed. Callbacks of the controller fill error, actions and hides,
 * which the tests read after tapping or letting time pass. Two tests at the end need no page and
 * decode the blinking picture directly.
 */
#include "base/bytes/Hash.h"
#include "engine/Engine.h"
#include "engine/EngineComponents.h"
#include "engine/device/Files.h"
#include "engine/picture/TexturePage.h"
#include "engine/ui/CustomEventSystem.h"
#include "engine/ui/Input.h"
#include "engine/ui/Rectangle.h"
#include "kit/RecordingLog.h"
#include "kit/RunUntil.h"
#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"
#include "kit/TestServer.h"
#include "platform/core/logging/PlatformLoggerBuilder.h"
#include "platform/core/threading/PlatformThreading.h"
#include "platform/popuppages/controllers/OfferPopupData.h"
#include "platform/popuppages/controllers/PopupController.h"
#include "platform/popuppages/offers/OffersManager.h"
#include "platform/popuppages/page/DecodedImage.h"
#include "platform/popuppages/renderer/GifController.h"
#include "platform/popuppages/renderer/Timer.h"
#include "platform/popuppages/renderer/VideoDecoder.h"
#include "platform/popuppages/view/NativeViewController.h"
#include "platform/popups/PTConfig.h"
#include "platform/popups/resources/IResourcesManager.h"

#include <gtest/gtest.h>

using namespace Velmora;
using namespace Velmora::Popups;
using namespace std::string_literals;

namespace {

// One pixel: red for a tenth of a second, then blue.
const std::string Blinking = "GIF89a\1\0\1\0\x80\0\0\xFF\0\0\0\0\xFF"
							 "!\xF9\4\0\x0A\0\0\0,\0\0\0\0\1\0\1\0\0\2\2\x44\1\0"
							 "!\xF9\4\0\x0A\0\0\0,\0\0\0\0\1\0\1\0\0\2\2\x4C\1\0;"s;

// The popup engine around one popup, and a game that sells everything but "gone".
struct Host : IResourcesManager, IPopupTool, IPopupGameHandler, std::enable_shared_from_this<Host> {
	IEventBinder<OnResourceDownloadedEventArgs>& onResourceDownloaded() override {
		// A page is not meant to use these two events; if one did, the exception would show it.
		throw InvalidOperationException("unused");
	}
	IEventBinder<ShowSuccessArgs>& onShowSuccess() override { throw InvalidOperationException("unused"); }
	bool IsResourcesAvailable(const std::string&) const override { return true; }
	bool IsPopupIdOnList(const std::string&) const override { return true; }
	std::shared_ptr<IPopupData> GetPopupDataById(const std::string&) const override { return {}; }
	std::string GetPopupFolderPath(const std::string& id) const override {
		return PTConfig::DefaultResourcesFolder() + "/" + id;
	}
	std::string GetPopupHtmlPath(const std::string& id) const override {
		return GetPopupFolderPath(id) + "/index.html";
	}
	// Each replacement works on the result of the one before. Open calls this without
	// replacements, just to write the page to the path that GetPopupHtmlPath names.
	bool TransformPopup(const IPopupData& data, const TextMap& replacements, int) override {
		std::string html = data.html;
		for (const auto& [from, to] : replacements) html = Replace(html, from, to);
		Files::WriteAllText(GetPopupHtmlPath(data.id), html);
		return true;
	}
	void ShowPopup(const std::string&, const std::string&) override {}
	void UpdatePopupList(const std::vector<std::string>&) override {}
	void ReloadOffers() override {}
	std::shared_ptr<IPopupGameHandler> popupGameHandler() const override {
		// This works only while a shared_ptr owns the Host, which is why the fixture makes it with
		// make_shared.
		return std::const_pointer_cast<Host>(shared_from_this());
	}
	std::vector<Popup> cachedPopups() const override { return {}; }
	std::vector<Offer> cachedOffers() const override { return {}; }
	std::string GetLocalizedPriceFromSku(const std::string& sku) const override {
		// The sku 2 costs $2. The empty price of the sku gone stands for a product that the shop
		// does not know, and leads to offer-price-not-found.
		return sku == "gone" ? "" : "$" + sku;
	}
	// The overload that is not const comes from IPopupGameHandler. It returns nothing, so a price
	// on a page must have come from the const one above.
	std::string GetLocalizedPriceFromSku(const std::string&) override { return {}; }
	void ExecutePopupClickAction(const PopupAction&) override {}
	bool MayGameShowPopups() override { return true; }
	bool ValidatePopup(const Popup*, const Offer*) override { return true; }
};

// The plainest popup: it has no category and uses the basic controller. Open takes it unless a
// test names another type.
struct Announcement : IPopupData {
	using IPopupData::IPopupData;
	std::string category() const override { return {}; }
	std::shared_ptr<IPopupController> MakeController(const PopupControllerContext& context) override {
		return Make<PopupController>(SharedFrom(this), context);
	}
};

struct PopupPage : testing::Test {
	PopupPage() {
		RegisterEngineComponents();
		Catalogue::Open({"build/content"});
		Object::Make("Events").Add<CustomEventSystem>();
		config->threading = Make<PlatformThreading>();
		popup.identifier = "gift";
		// The folder carries the popup's identifier and has to exist before the picture, and later
		// the page, can be written into it.
		Files::CreateFolder(host->GetPopupFolderPath("gift"));
		Files::WriteAllBytes(host->GetPopupFolderPath("gift") + "/blink.gif", Blinking);
	}
	// Runs while the engine, the host and the logger are still alive, since members are destroyed
	// only after this body.
	~PopupPage() override { Close(); }

	// The controller goes before the view that it was given. Open begins with this call too, so
	// the view must bear being disposed before its first page, and must show another page
	// afterwards.
	void Close() {
		if (controller) controller->Dispose();
		view->Dispose();
	}

	// Until the page is shown, or has failed.
	template<class Data = Announcement>
	bool Open(const std::string& body) {
		Close();
		error.clear();
		popup.html = "<body>" + body + "</body>";
		// The data is made from popup anew, so what a test changes in popup counts from the next
		// Open on.
		data = Make<Data>(popup);
		host->TransformPopup(*data, {}, 0);
		controller = data->CreateController({view, host, true, config, offers, logger});
		// The callbacks are bound before the first Load, so none of its reports is missed. Loading
		// does not show the page: onLoad does that, and a controller that asks to be processed is
		// loaded again.
		controller->onLoad().Bind([this] { controller->Show(); });
		controller->onRequestedToBeProcessed().Bind([this] { controller->Load(); });
		controller->onError().Bind([this](const std::string& reason) { error = reason; });
		controller->onHide().Bind([this] { ++hides; });
		controller->onExecuteAction().Bind([this](const PopupAction& action) { actions.push_back(action); });
		controller->Load();
		EXPECT_TRUE(StepUntil(engine, 0.05, [&] { return view->IsVisible() || !error.empty(); }));
		return error.empty();
	}

	// Without a window nobody else brings the textures.
	bool StreamUntil(const std::function<bool()>& test) {
		return StepUntil(engine, 0.05, [&] {
			// Waiting for a moving picture needs this call in each step, or its frames would not
			// become textures.
			TexturePages::BringNext();
			return test();
		});
	}
	// Each step is a tenth of a second, so Play(28) lasts 2.8 seconds.
	void Play(int tenths) {
		for (int i = 0; i < tenths; ++i) engine.Step(0.1);
	}
	// Takes half a second in all: one step with the finger down, then four in which the page can
	// react and close. Tests that measure time have to count this in.
	void Tap(Vector2 point) {
		Input::Current().Press(point);
		Play(1);
		Input::Current().Release();
		Play(4);
	}
	template<class T>
	T& Part() {
		// Takes the first match and does not check that there is one, so the page must contain
		// such a part.
		return *view->popupRoot()->FindInChildren<T>(true);
	}
	// Each product has a supply of 1 out of an initial 5. The order matters, as offer-price-1 on a
	// page means the first product.
	void Sell(const std::vector<std::string>& skus) {
		popup.products.clear();
		for (const std::string& sku : skus) popup.products.push_back({"id" + sku, "", 1, 5, Price{sku}});
	}

	// Members are built from top to bottom and destroyed the other way round. The folder and the
	// engine therefore outlast the view and the controller, and the offers find logger and host
	// ready.
	RecordingLog log;
	TestFolder folder;
	TestDevice device;
	Engine engine;
	const std::shared_ptr<IPlatformLogger> logger = PlatformLoggerBuilder({}, {}).Build();
	const std::shared_ptr<Host> host = std::make_shared<Host>();
	const std::shared_ptr<PTConfig> config = std::make_shared<PTConfig>();
	const std::shared_ptr<OffersManager> offers = Make<OffersManager>(logger, *host);
	// Not const, because a test replaces it with a view that has no fonts.
	std::shared_ptr<NativeViewController> view = Make<NativeViewController>(
		logger, NativeViewController::Options{.fonts = {{"default", "text"}}});
	Popup popup;
	std::shared_ptr<IPopupData> data;
	std::shared_ptr<IPopupController> controller;
	std::string error;
	std::vector<PopupAction> actions;
	int hides = 0;
};

TEST_F(PopupPage, ATapOnALinkReachesTheGameAndEndsThePage) {
	ASSERT_TRUE(Open("<a href='popuptool://claim?gift=7' style='left:10%;top:25%;width:50%;height:25%'>Claim</a>"))
		<< error;
	EXPECT_FALSE(device.rotation.portrait);
	// The page measures 1080 by 1920, with y counted from below, so the link covers x from 108 to
	// 648 and y from 960 to 1440. This tap misses it on the left and the next one at the top; the
	// third, at 120 and 1420, lies just inside the same corner.
	Tap({90, 1200});
	Tap({300, 1460});
	EXPECT_TRUE(actions.empty());
	Tap({120, 1420});
	ASSERT_EQ(actions.size(), 1u);
	EXPECT_EQ(actions[0].name, "claim");
	EXPECT_EQ(actions[0].metadata.At("gift"), "7");
	EXPECT_EQ(hides, 1);
	EXPECT_FALSE(view->IsInitialized());
	// Portrait is switched off while the page is up, and has to be back once it has ended.
	EXPECT_TRUE(device.rotation.portrait);
}

TEST_F(PopupPage, AWebLinkOpensOutsideTheApp) {
	ASSERT_TRUE(Open("<a href='https://example.com/news?a=1'></a>"));
	// The link has neither a style nor a text, and still catches a tap at this point.
	Tap({500, 500});
	EXPECT_EQ(device.openedAddresses, std::vector{"https://example.com/news?a=1"s});
	EXPECT_EQ(hides, 1);
}

TEST_F(PopupPage, ClosingWaitsForTheBlockTimeWhichTheTimerCountsDown) {
	TestClock clock;
	popup.closeBlockTimeInSeconds = 3;
	ASSERT_TRUE(Open("<a href='popuptool://close'></a><span class='timer' endTimeBehavior='hide'></span>"));
	// The link would close the page, but the block time has just begun. The tap takes half a
	// second, so about 2.5 of the 3 seconds remain and the text still says 3s.
	Tap({500, 500});
	EXPECT_EQ(Part<Timer>().timeText->text(), "3s");
	// With the tap this makes 3.3 seconds of engine time, enough for the timer to end and hide its
	// text. The page stays open, because the block time follows the clock, which moves only with
	// Pass.
	Play(28);
	EXPECT_FALSE(view->popupRoot()->FindNamed("span")->isActive());
	EXPECT_EQ(hides, 0);
	clock.Pass(3);
	Input::Current().PressKey(Key::Escape);
	Play(3);
	EXPECT_EQ(hides, 1);
}

TEST_F(PopupPage, ARemotePictureIsSavedCappedAndAnimated) {
	TestServer server;
	server.Answer("GET", "/img/a.gif", {.body = Blinking});
	ASSERT_TRUE(Open("<img src='" + server.url("/img/a.gif") + "' style='width:50%;max-width:25%'>")) << error;
	// The slash in the address becomes a dash in the file's name, so the picture lies directly in
	// the popup's folder.
	EXPECT_TRUE(Files::Exists(host->GetPopupFolderPath("gift") + "/img-a.gif"));
	// Half of 1080 would be 540, but max-width caps it at a quarter, 270. The height follows, as
	// the picture is square.
	EXPECT_EQ(Part<Image>().object().Find<Rectangle>()->size(), Vector2(270, 270));
	// Frame 1 is awaited first, because the picture begins with frame 0. Seeing 0 after 1 proves
	// that it starts over.
	for (const std::size_t frame : {1, 0})
		EXPECT_TRUE(StreamUntil([&] { return Part<GifController>().currentFrame() == frame; }));
}

TEST_F(PopupPage, APageCannotReadOutsideItsFolderAndIsTriedThreeTimes) {
	const std::string secret = PTConfig::DefaultResourcesFolder() + "/secret.gif";
	// A valid picture, so only its location can be the reason for the failure.
	Files::WriteAllBytes(secret, Blinking);
	int failures = 0;
	view->onPageFailedToLoad().Bind([&](const std::string&) { ++failures; });
	for (const std::string& location : {"../secret.gif"s, secret}) {
		EXPECT_FALSE(Open("<img src='" + location + "'>"));
		EXPECT_EQ(error, "Unable to load local resource: " + location);
	}
	// Two locations with three tries each. The error above is reported once the controller gives
	// up.
	EXPECT_EQ(failures, 6);
	EXPECT_TRUE(Open("<img src='blink.gif'>"));
}

TEST_F(PopupPage, WithoutADefaultFontEveryFamilyNeedsItsOwn) {
	// Has to happen before Open, which passes the view to the controller.
	view = Make<NativeViewController>(logger, NativeViewController::Options{});
	EXPECT_FALSE(Open("<p style='font-family:round'>Hi</p>"));
	EXPECT_EQ(error, "missing-font-round");
}

TEST_F(PopupPage, AVideoPlaysInItsPanel) {
	TestServer server;
	// The clip is the blinking picture again, which VideoDecoder reads too, as the test Loops
	// shows.
	server.Answer("GET", "/clip", {.body = Blinking});
	ASSERT_TRUE(Open("<source type='video/mp4' src='" + server.url("/clip") + "'/>"));
	EXPECT_TRUE(StreamUntil([&] { return static_cast<bool>(Part<Image>().sprite()); }));
}

TEST_F(PopupPage, OffersShowTheirPricesOrSayWhyNot) {
	const std::string body = "<p>{{offer-price-2}} or {{offer-price-1}}</p>";
	Sell({"1", "2"});
	ASSERT_TRUE(Open<DecoyOfferPopupData>(body)) << error;
	EXPECT_EQ(Part<Label>().text(), "$2 or $1");

	// Two products are too many for a personal offer. Further down the same body opens with one
	// product, although it still mentions offer-price-2.
	Open<PersonalOfferPopupData>(body);
	EXPECT_EQ(error, "offer-error");
	Sell({"gone"});
	Open<PersonalOfferPopupData>(body);
	EXPECT_EQ(error, "offer-price-not-found");

	Sell({"1"});
	ASSERT_TRUE(Open<PersonalOfferPopupData>(body));
	// The supply falls from 1 to 0 and is saved under the product's id. The next Open fails
	// although popup still says 1, so the saved number outweighs the one that came with the popup.
	offers->DecreaseSupply(data->offers[0]);
	EXPECT_EQ(FromBase64(Files::ReadAllText(Folders::Current().persistent + "/offers/product_data/id1.txt")),
		R"({"sku":"1","initial_supply":"5","supply":"0"})");
	Open<PersonalOfferPopupData>(body);
	EXPECT_EQ(error, "offer-error");
}

TEST_F(PopupPage, AProductIdCannotLeaveTheSupplyFolder) {
	const OffersDataSynchronizer synchronizer(logger);
	synchronizer.SaveSharedOfferDataResource({"../out", "sku", "", 5, 3});
	// From the folder offers/product_data the id would lead to this path, one level up. A supply
	// of -1 means that none is known.
	EXPECT_FALSE(Files::Exists(Folders::Current().persistent + "/offers/out.txt"));
	EXPECT_EQ(synchronizer.ParseOfferSupply("../out"), -1);
}

TEST(PagePictures, DamagedFilesGiveFramesOrAnError) {
	EXPECT_EQ(DecodedImage::Decode(Blinking).frames.at(1).pixels, (std::vector<std::uint8_t>{0, 0, 255, 255}));
	// Cutting off eight bytes damages the second frame, and the first is still returned. An
	// exception is kept for data that yields no frame at all.
	EXPECT_EQ(DecodedImage::Decode(Blinking.substr(0, Blinking.size() - 8)).frames.size(), 1u);
	for (const std::string& bytes :
		{""s, "GIF89a"s, "\xFF\xD8\xFF\xE0 broken"s, "GIF89a\xFF\xFF\xFF\xFF" + Blinking.substr(10)})
		EXPECT_THROW(DecodedImage::Decode(bytes), FormatException);
}

TEST(PageVideo, Loops) {
	VideoDecoder decoder(Blinking);
	// The third frame is red again, so the decoder starts over after the last one. Comparing with
	// 128 leaves room for small differences in colour.
	for (const bool isRed : {true, false, true}) EXPECT_EQ(decoder.NextFrame(16, 16).picture.pixels[0] > 128, isRed);
}

} // namespace
