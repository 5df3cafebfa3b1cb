#include "kit/AnalyticsLog.h"
#include "kit/OnlineFixture.h"
#include "kit/TestDevice.h"
#include "services/AccountService.h"
#include "services/JourneyService.h"
#include "services/LocalGameServer.h"
#include "services/PopupService.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/ui/Button.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/connection/IMetagameConnection.h"
#include "velmora/platform/crosspromo/ICrossPromoServiceInternal.h"
#include "velmora/platform/journeys/PlayerJourneyManager.h"
#include "velmora/platform/liveops/LiveOpsOptions.h"
#include "velmora/platform/popups/IPopups.h"
#include "velmora/platform/popups/PopupOffersOptions.h"

#include <csignal>
#include <filesystem>

namespace {

constexpr char GiftPayload[] = R"({"id":"gift"})";

struct Game : Popups::IPopupGameHandler {
	void ExecutePopupClickAction(const Popups::PopupAction&) override {}
	bool MayGameShowPopups() override { return mayShowPopups; }
	bool ValidatePopup(const Popups::Popup*, const Popups::Offer*) override { return true; }
	std::string GetLocalizedPriceFromSku(const std::string&) override { return price; }

	bool mayShowPopups = true;
	std::string price = "$1";
};

// Journeys and cross-promotion among their real neighbours: the game-server connection and the popup engine.
class JourneyEndToEndTest : public OnlineFixture {
protected:
	JourneyEndToEndTest() {
		Catalogue::Open({"build/content"});
		RegisterEngineComponents();
		AddPopup(R"({"id": "gift", "hashHtml": "1"})");
		AddPopup(R"({"id": "sale", "hashHtml": "1", "category": "CATEGORY_PERSONAL_OFFER",
			"offers": [{"id": "one", "price": {"sku": "gems"}}]})");
		AddPopup(R"({"id": "sold out", "hashHtml": "1", "category": "CATEGORY_PERSONAL_OFFER",
			"offers": [{"id": "none", "price": {"sku": "gems"}, "initialSupply": 1}]})");
		// The popup engine downloads what its rules name. This rule never fires. The second popup's download fails.
		services.Get<PopupService>()->SetRules(JsonValue::Parse(R"({
			"triggers": [{"id": 1, "event_name": "never", "rules": [{"id": 2, "criteria": [], "action": {"id": 3}}]}],
			"actions": [{"id": 1, "type": "liveops-popup", "payload": "{\"popupId\":\"sale\"}"},
				{"id": 2, "type": "liveops-popup", "payload": "{\"popupId\":\"sold out\"}"},
				{"id": 3, "type": "liveops-popup", "payload": "{\"popupId\":\"gift\"}"},
				{"id": 4, "type": "liveops-popup", "payload": "{\"popupId\":\"removed\"}"}]})"));
	}

	void AddPopup(std::string_view members) {
		JsonValue popup = JsonValue::Parse(members);
		popup["html"] =
			R"(<html><body><a href="popuptool://claim" style="width:50%;height:10%">Claim</a></body></html>)";
		services.Get<PopupService>()->AddPopup(popup);
	}
	void StartPlatform() {
		analytics->events.clear();
		SignIn(Builder()
				.WithAnalytics({.loggers = {analytics}})
				.WithLiveOps({1, "token"})
				.WithPopupOffers({.popupFonts = {{"default", ""}}, .popupGameHandler = game})
				.WithMetagameConnection("127.0.0.1", server.port(), "test")
				.WithDeepLink()
				.WithPlayerJourney({})
				.WithCrossPromo());
		platform->popups->onPopupDelivered().Bind([this] { ++shown; });
	}
	// Returns when the popup is downloaded and the game server is connected.
	void Start() {
		StartPlatform();
		bool isCached = false;
		WaitFor([&] {
			platform->popups->GetCache([&](const auto& cache) { isCached = cache.Find("gift") != nullptr; }, {});
			return isCached;
		});
		ASSERT_TRUE(Await(platform->metagameConnection->Connect()).IsSuccessful());
		WaitForEvent("player-journey:sync-state-success", 2);
	}
	std::string NewPromotion(const std::string& popupId = "gift") {
		auto& crossPromo = static_cast<ICrossPromoServiceInternal&>(*platform->crossPromo);
		const auto campaign = Await(crossPromo.CreateCampaign({.mmpViewUrl = services.url("/public/partner/news")}));
		link = Await(crossPromo.GenerateClickLink(campaign.value().id, {}, 3600)).value();
		return Format(R"({{"popupId":"{0}","clickLinkId":"{1}"}})", popupId, link.id);
	}
	std::string PayloadOf(const std::string& type, const std::string& popupId) {
		return type == "popup" ? Format(R"({{"id":"{0}"}})", popupId) : NewPromotion(popupId);
	}
	std::size_t confirmations() { return services.requests("/api/v1/journey-instances").size(); }
	void Show(const std::string& popupId) {
		const auto show = [&](const auto& cache) { platform->popups->TryShowingPopup(*cache.Find(popupId), {}); };
		platform->popups->GetCache(show, {});
	}
	void Push(const std::string& type, const std::string& payload) {
		const std::string id = "1 " + type;
		services.Get<JourneyService>()->steps = {{"won", id, type, payload}};
		JsonValue action;
		action["action_id"] = id;
		action["action_type"] = type;
		action["payload"] = payload;
		action["execute"] = true;
		server.Push(PlayerJourney::PlayerJourneyManager::PushRoute, R"({"actions":[)" + action.Write() + "]}");
	}
	void WaitForEvent(const std::string& name, std::size_t count = 1) {
		WaitFor([&] { return analytics->Count(name) >= count; });
	}

	TestDevice device;
	LocalGameServer server{services};
	std::shared_ptr<AnalyticsLog> analytics = std::make_shared<AnalyticsLog>();
	std::shared_ptr<Game> game = std::make_shared<Game>();
	ICrossPromoService::ClickLink link;
	int shown = 0;
};

TEST_F(JourneyEndToEndTest, APushAfterAReconnectionShowsItsPopupOnce) {
	Start();
	Push("popup", R"({"id":"in no rule"})");
	WaitFor([this] { return log.Count(LogKind::Warning, "Popup id: in no rule is not shown") == 1; });

	server.CutConnections();
	WaitForEvent("player-journey:registering-routes", 2);
	Push("popup", GiftPayload);
	WaitForEvent("player-journey:action-confirmed-request-success");
	WaitFor([this] { return shown == 1; });

	Start();
	Push("popup", GiftPayload);
	WaitForEvent("player-journey:popup-action-already-executed");
	EXPECT_EQ(analytics->Count("player-journey:popup-id-send-to-popup-tool"), 0u);
}

TEST_F(JourneyEndToEndTest, ARewardShowsAPromotionWhoseClickOpensTheLink) {
	Start();
	Push("crossPromoReward", NewPromotion());
	WaitForEvent("player-journey:send-action-confirmed-request");
	WaitForEvent("cross-promo:view");

	Button* button = engine.world.Find<Button>();
	ASSERT_TRUE(button);
	button->OnSubmit();
	WaitForEvent("cross-promo:click");
	EXPECT_EQ(device.openedAddresses, std::vector{link.shortUrl});
}

TEST_F(JourneyEndToEndTest, AnActionIsConfirmedWhenItsPopupIsShownNotBefore) {
	for (const std::string type : {"crossPromoReward", "popup"}) {
		Start();
		const std::size_t earlier = confirmations();
		const std::string payload = PayloadOf(type, "gift");
		game->mayShowPopups = false; // as in the middle of a round
		Push(type, payload);
		WaitForEvent("popupoffers:popups:impression-requested");

		Start();
		EXPECT_EQ(confirmations(), earlier) << type;
		game->mayShowPopups = true;
		shown = 0;
		Push(type, payload);
		WaitFor([&] { return shown == 1 && confirmations() == earlier + 1; });
	}
}

TEST_F(JourneyEndToEndTest, APopupThatWasSeenIsNotShownAgainWhenItsConfirmationFails) {
	for (const std::string type : {"crossPromoReward", "popup"}) {
		Start();
		shown = 0;
		services.Get<JourneyService>()->players = {};
		const std::size_t earlier = confirmations();
		const std::string payload = PayloadOf(type, "gift");
		services.Inject({FaultKind::Error, "/api/v1/journey-instances"});
		Push(type, payload);
		WaitFor([&] { return shown == 1 && confirmations() > earlier; });
		services.ClearFaults();
		Start();
		Push(type, payload);
		WaitForEvent("player-journey:action-confirmed-request-success");
		EXPECT_EQ(shown, 1) << type;
	}
}

TEST_F(JourneyEndToEndTest, APopupOnScreenOrSoldOutDoesNotHoldUpItsJourney) {
	for (const std::string type : {"crossPromoReward", "popup"}) {
		for (const std::string id : {"sold out", "gift"}) {
			Start();
			shown = 0;
			if (id == "gift") Show("gift"); // as a rule does
			WaitFor([&] { return shown == (id == "gift"); });
			const std::size_t earlier = confirmations();
			Push(type, PayloadOf(type, id));
			WaitFor([&] { return confirmations() == earlier + 1; });
			EXPECT_EQ(shown, id == "gift");
		}
	}
}

TEST_F(JourneyEndToEndTest, APopupThatFailsIsNotConfirmedButRequestedAgain) {
	for (const std::string type : {"crossPromoReward", "popup"}) {
		game->price.clear(); // the store has not answered yet
		Start();
		shown = 0;
		const std::size_t earlier = confirmations();
		const std::string payload = PayloadOf(type, "sale");
		Push(type, payload);
		WaitFor([&] { return analytics->Count("popupoffers:popups:show-popups-failed") > 0; });
		EXPECT_EQ(confirmations(), earlier);
		game->price = "$1";
		Push(type, payload);
		WaitFor([&] { return shown == 1 && confirmations() == earlier + 1; });
	}
}

TEST_F(JourneyEndToEndTest, APopupThatIsDueAtTheStartIsShownOnceItIsDownloaded) {
	JourneyService& journey = *services.Get<JourneyService>();
	Start();
	journey.steps = {{"won", "a1", "popup", GiftPayload}, {"won", "a2", "crossPromoReward", NewPromotion()}};
	services.Inject({.kind = FaultKind::Slow, .path = "/api/v1/games", .delay = 0.5});
	for (const std::size_t step : {0, 1}) {
		journey.players[accountId()].isTriggered = true;
		StartPlatform();
		WaitFor([&] { return journey.players[accountId()].stepIndex == step + 1; });
	}
}

TEST_F(JourneyEndToEndTest, APopupWhosePictureFailsIsShownOnceItIsDownloaded) {
	AddPopup(
		Format(R"({{"id": "gift", "hashHtml": "1", "images": [{{"key": "a", "templateKey": "a", "url": "{0}"}}]}})",
			services.url("/popup-images/a")));
	Start();
	Push("popup", GiftPayload);
	WaitForEvent("popupoffers:popups:image-download-failed");
	services.Get<PopupService>()->AddImage("a", "a picture");
	WaitFor([this] { return shown == 1; });
}

TEST_F(JourneyEndToEndTest, APopupShownBeforeAKillIsConfirmedAndNotShownAgain) {
	const auto showAndGetKilled = [this] {
		Start();
		services.Inject({FaultKind::Error, "/api/v1/journey-instances"});
		Push("popup", GiftPayload);
		WaitFor([this] { return shown == 1; });
		JsonValue note;
		note["device"] = folder.path();
		note["accounts"] = services.Get<AccountService>()->SaveState();
		Files::WriteAllText(Files::Join(folder.path(), "../killed.json"), note.Write());
		std::raise(SIGKILL);
	};
	// The child is a new process that runs this test up to here, with its device in a folder inside ours.
	GTEST_FLAG_SET(death_test_style, "threadsafe");
	const std::string temporary = std::filesystem::temp_directory_path();
	setenv("TMPDIR", folder.path().c_str(), true);
	EXPECT_EXIT(showAndGetKilled(), testing::KilledBySignal(SIGKILL), "");
	setenv("TMPDIR", temporary.c_str(), true);

	const JsonValue note = JsonValue::Parse(Files::ReadAllText(Files::Join(folder.path(), "killed.json")));
	services.Get<AccountService>()->LoadState(note["accounts"]);
	const Replaced<Folders> folders(std::make_shared<Folders>(Folders::In(note["device"].AsText())));
	folder.RestartProcess();
	services.Get<JourneyService>()->steps = {{"won", "1 popup", "popup", GiftPayload}};
	Start();
	WaitForEvent("player-journey:action-confirmed-request-success");
	Push("popup", GiftPayload);
	WaitForEvent("player-journey:popup-action-already-executed");
	EXPECT_EQ(analytics->Count("player-journey:popup-id-send-to-popup-tool"), 0u);
	EXPECT_EQ(shown, 0);
	std::exchange(platform, nullptr)->Dispose();
}

} // namespace
