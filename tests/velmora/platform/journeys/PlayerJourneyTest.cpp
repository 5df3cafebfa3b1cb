#include "kit/AnalyticsLog.h"
#include "kit/OnlineFixture.h"
#include "kit/TestServer.h"
#include "services/JourneyService.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/device/Folders.h"
#include "velmora/platform/analytics/AnalyticsOptions.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/journeys/PlayerJourneyApi.h"
#include "velmora/platform/journeys/PlayerJourneyManager.h"
#include "velmora/platform/journeys/PushChannel.h"
#include "velmora/platform/liveops/LiveOpsOptions.h"
#include "velmora/platform/popups/IPopups.h"

using namespace velmora::PlayerJourney;
using Texts = std::vector<std::string>;

namespace {

constexpr char ConfirmRoute[] = "/api/v1/journey-instances";
constexpr char GiftPush[] =
	R"({"Actions": [{"ActionId": "a/1", "ActionType": "popup", "Payload": "{\"id\":\"gift\"}", "Execute": true}]})";

// A popup engine whose failures a test decides. It knows the popup "gift".
struct ScriptedPopups : IPopupsInternal {
	bool isInitialized() const override { return true; }
	void GetCache(Callback<PopupsById>, Callback<PlatformError>) override {}
	void TryShowingPopup(const Popups::Popup&, ShowCallback) override {}
	bool IsPopupDownloaded(const std::string& popupId) const override { return popupId == "gift"; }
	void TryShowingPopupById(const std::string& popupId, ShowCallback result) override {
		if (!error) shown.push_back(popupId);
		result(error);
		if (!error && !isBusy) ended.Set({popupId, {}, true});
	}
	IEventBinder<std::vector<Popups::Popup>>& onPopupsDownloaded() override { return downloaded; }
	IEventBinder<std::vector<Popups::Popup>>& onPopupDownloaded() override { return downloaded; }
	IEventBinder<Popups::PopupEnd>& onPopupEnded() override { return ended; }
	IEventBinder<std::string>& onPopupDelivered() override { return notices; }
	IEventBinder<std::string>& onPopupClicked() override { return notices; }

	std::optional<PlatformError> error;
	bool isBusy = false; // accepts popups, but does not show them yet
	Texts shown;
	BindableEvent<std::vector<Popups::Popup>> downloaded;
	BindableEvent<Popups::PopupEnd> ended{true};
	BindableEvent<std::string> notices{true};
};

class PlayerJourneyTest : public OnlineFixture {
protected:
	PlayerJourneyTest() { services.Get<JourneyService>()->steps = {{"level won", "a/1", "popup", R"({"id":"gift"})"}}; }

	// Returns when both refreshes of a start have been answered: for the connection and for the tracking status.
	void Start() {
		SignIn(Builder()
				.WithAnalytics({.loggers = {analytics}})
				.WithLoggerOptions(EveryLine())
				.WithNetworkingOptions(PlatformNetworkingOptions{.exponentialBackoffMaxAttempts = 1}));
		analytics->events.clear();
		platform->popups = popups;
		PlatformBuild build{{VelmoraPlatformOptions("project", PlatformEnvironment::Production)}, {},
			std::static_pointer_cast<VelmoraPlatform>(platform), {}};
		build.options.liveOps = std::make_shared<LiveOpsOptions>(1, "token");
		journeys = Make<PlayerJourneyManager>(PlayerJourneyOptions{.playerJourneyMetagameAdapter = channel}, build);
		build.platform->endings.playerJourney = journeys;
		WaitForEvent("sync-state-success", 2);
	}
	static PlatformLoggerOptions EveryLine() {
		PlatformLoggerOptions options;
		options.logLevel = PlatformLogLevel::Debug;
		return options;
	}
	std::size_t Count(const std::string& name) { return analytics->Count("player-journey:" + name); }
	void WaitForEvent(const std::string& name, std::size_t count = 1) {
		WaitFor([&] { return Count(name) >= count; });
	}
	static bool HasFile(const char* name) { return Files::Exists(Files::Join(Folders::Current().persistent, name)); }

	std::shared_ptr<AnalyticsLog> analytics = std::make_shared<AnalyticsLog>();
	std::shared_ptr<PushChannel> channel = std::make_shared<PushChannel>();
	std::shared_ptr<ScriptedPopups> popups = std::make_shared<ScriptedPopups>();
	std::shared_ptr<PlayerJourneyManager> journeys;
};

TEST_F(PlayerJourneyTest, AListedEventIsEvaluatedAndItsPopupShownAndConfirmed) {
	Start();
	channel->Push("{}"); // names no events, so the triggers stay
	platform->analytics->SendEvent("Level Won");
	platform->analytics->SendEvent("level won", {{"level", "5"}});
	WaitForEvent("action-confirmed-request-success");

	EXPECT_EQ(popups->shown, Texts{"gift"});
	const auto evaluations = services.requests("/api/v1/evaluate");
	ASSERT_EQ(evaluations.size(), 1u);
	EXPECT_EQ(evaluations[0].path, "/api/v1/evaluate/level%20won/sync");
	EXPECT_EQ(evaluations[0].Header("Authorization"), "Basic token");
	EXPECT_EQ(evaluations[0].body,
		R"({"tenant_id":"project:production","player_id":")" + accountId() + R"(","event_parameters":{"level":"5"}})");
	EXPECT_EQ(services.requests(ConfirmRoute).at(0).path, "/api/v1/journey-instances/progress/a%2F1");
	EXPECT_FALSE(HasFile("pj_ConfirmActionFile.bin"));

	AppLifecycle::Current().RaiseForeground();
	WaitFor([&] { return journeys->onSyncComplete().value().instanceStates->at(0).state == JourneyState::Finished; });
}

TEST_F(PlayerJourneyTest, ALateStateForgetsNoLaterStep) {
	Start();
	services.Inject({.kind = FaultKind::Slow, .path = "/api/v1/player", .method = "GET", .count = 1, .delay = 0.3});
	const std::size_t sent = services.requests("/api/v1/player").size();
	bool isFetched = false;
	journeys->GetPlayerJourneys([&](const auto&) { isFetched = true; }, {});
	WaitFor([&] { return services.requests("/api/v1/player").size() > sent; });
	services.Get<JourneyService>()->steps.at(0).eventName = "boss beaten";
	channel->Push(R"({"events": ["boss beaten"]})");
	WaitFor([&] { return isFetched; });
	platform->analytics->SendEvent("boss beaten");
	EXPECT_TRUE(log.Has(LogKind::Information, "Request Evaluate"));
}

TEST_F(PlayerJourneyTest, AStateIsFetchedAlsoWhileOthersArriveAllTheTime) {
	Start();
	bool isFetched = false;
	journeys->GetPlayerJourneys([&](const auto&) { isFetched = true; }, {});
	WaitFor([&] {
		channel->Push("{}");
		return isFetched;
	});
}

TEST_F(PlayerJourneyTest, AReconnectionSubscribesOnceAgain) {
	Start();
	channel->disconnected.Set({});
	EXPECT_TRUE(channel->subscribers.empty());
	channel->connected.Trigger();
	channel->connected.Trigger();
	EXPECT_EQ(channel->subscribers.size(), 1u);

	journeys->Dispose();
	EXPECT_TRUE(channel->subscribers.empty());
	EXPECT_EQ(channel->connected.handlerCount() + popups->ended.handlerCount(), 0u);
	std::string refusal;
	journeys->ConfirmActionById("a/1", {}, [&](const std::string& error) { refusal = error; });
	EXPECT_EQ(refusal, "SDK not initialized");
}

TEST_F(PlayerJourneyTest, AServerErrorIsRetriedAfterSecondsAndAfterARestart) {
	Start();
	services.Inject({FaultKind::Error, ConfirmRoute});
	channel->Push(GiftPush);
	WaitForEvent("action-confirmed-request-failed");
	// Counted up to the sending of the request, so that the time on the network has no share in it.
	const auto loggedRequests = [this] { return log.Count(LogKind::Information, "Request Confirm action"); };
	ASSERT_EQ(loggedRequests(), 1);
	int frames = 0;
	for (; loggedRequests() == 1 && frames < 100; ++frames) engine.Step(FrameLength);
	EXPECT_NEAR(frames * FrameLength, 15, FrameLength);
	WaitForEvent("action-confirmed-request-failed", 2);

	journeys->Dispose();
	services.ClearFaults();
	Start();
	WaitForEvent("action-confirmed-request-success");

	// Not shown again; the service no longer knows the action, so its confirmation is dropped.
	channel->Push(GiftPush);
	WaitForEvent("action-confirmed-request-failed");
	EXPECT_EQ(popups->shown, Texts{"gift"});
	EXPECT_FALSE(HasFile("pj_ConfirmActionFile.bin"));
}

TEST_F(PlayerJourneyTest, AConfirmationThatIsRefusedHoldsUpNoOther) {
	Start();
	services.Inject({FaultKind::Error, ConfirmRoute});
	channel->Push(
		R"({"Actions": [{"ActionId": "gone", "ActionType": "popup", "Payload": "{\"id\":\"gift\"}", "Execute": true}]})");
	channel->Push(GiftPush);
	WaitForEvent("action-confirmed-request-failed", 2);
	journeys->Dispose();
	services.ClearFaults();
	Start();
	WaitForEvent("action-confirmed-request-success");
}

// The service may answer this event with the same popups.
TEST_F(PlayerJourneyTest, FailedPopupsRestBeforeNoneIsSaidToWait) {
	Start();
	popups->error = PlatformError{500, "no price"};
	channel->Push(GiftPush);
	channel->Push(GiftPush);
	EXPECT_EQ(Count("popup-cant-retry"), 2u);
	for (int second = 0; second < 14; ++second) engine.Step(FrameLength);
	EXPECT_EQ(Count("popup-queue-empty"), 0u);
	WaitForEvent("popup-queue-empty");
	EXPECT_EQ(Count("popup-queue-empty"), 1u);
}

TEST_F(PlayerJourneyTest, APopupThatWaitsForItsTurnIsRequestedOnce) {
	Start();
	popups->isBusy = true;
	channel->Push(GiftPush);
	channel->Push(GiftPush);
	EXPECT_EQ(popups->shown, Texts{"gift"});
	EXPECT_EQ(Count("action-executed"), 0u);

	// Another action with the same popup is done when the player sees it, too.
	channel->Push(
		R"({"Actions": [{"ActionId": "a/2", "ActionType": "popup", "Payload": "{\"id\":\"gift\"}", "Execute": true}]})");
	popups->ended.Set({"gift", {}, true});
	EXPECT_EQ(Count("action-executed"), 2u);
}

TEST_F(PlayerJourneyTest, AnExecutedActionIsForgottenAfterTheCachingWindow) {
	const auto executedDaysAgo = [](double days) {
		JsonValue file;
		file["ActionsExecuted"]["a/1"]["DateExecution"] = DateTime::UtcNow().AddDays(-days).ToText();
		return file.Write();
	};
	const std::pair<std::string, std::size_t> cases[] = {{executedDaysAgo(6.9), 0}, {executedDaysAgo(7), 1}, {"{[", 1}};
	services.Get<JourneyService>()->steps.clear();
	for (const auto& [content, shown] : cases) {
		Files::WriteAllText(Files::Join(Folders::Current().persistent, "pj_ActionExecutedList.bin"), content);
		popups->shown.clear();
		Start();
		channel->Push(GiftPush);
		EXPECT_EQ(popups->shown.size(), shown) << content;
		WaitForEvent("action-confirmed-request-failed");
		journeys->Dispose();
	}
}

TEST_F(PlayerJourneyTest, FaultyActionsAreReportedAndNotConfirmed) {
	struct Case {
		PlayerJourneyAction action;
		std::string event;
		int triggered;
	};
	const Case cases[] = {{{"1", "{}", "", true}, "action-type-null", 0},
		{{"1", "{}", "reward", true}, "action-type-not-available", 0},
		{{"1", "", "popup", true}, "action-payload-null", 0}, {{"1", "{", "popup", true}, "action-conversion-error", 1},
		{{"1", "{}", "popup", true}, "action-conversion-error", 1},
		{{"1", R"({"id":"gift"})", "popup", true}, "popup-cant-retry", 1},
		{{"1", R"({"id":"other"})", "popup", true}, "popup-enqueue-action-to-show", 1},
		{{"1", R"({"popupId":"gift"})", "crossPromoReward", true}, "action-executed", 1},
		{{"1", R"({"id":"gift"})", "popup", false}, "sync-state-success", 0}};
	Start();
	popups->error = PlatformError{500, "broken"};
	int triggered = 0;
	journeys->onActionTriggered().Bind([&] { ++triggered; });
	for (const Case& each : cases) {
		analytics->events.clear();
		triggered = 0;
		channel->Push(R"({"actions":[)" + ToJson(each.action) + "]}");
		EXPECT_EQ(Count(each.event), 1u) << each.action.ToText();
		EXPECT_EQ(triggered, each.triggered) << each.action.ToText();
		EXPECT_EQ(Count("popup-enqueue-action-to-confirm"), 0u);
	}
}

TEST_F(PlayerJourneyTest, ReadsConfigsAndWritesPlayerData) {
	Start();
	bool isWritten = false;
	journeys->UpdatePlayerData({{"league", "gold"}, {"platform_x", "1"}, {"", "2"}}, [&] { isWritten = true; }, {});
	std::optional<JourneyConfigs> configs;
	journeys->GetJourneyConfigs({"a&b", JourneyService::JourneyId}, [&](const auto& read) { configs = read; }, {});
	WaitFor([&] { return isWritten && configs; });

	EXPECT_EQ(configs->list.at(0).steps.at(0).triggerEventName, "level won");
	const JsonValue data = services.Get<JourneyService>()->players.At(accountId()).data;
	EXPECT_EQ(data["league"].AsText(), "gold");
	EXPECT_EQ(data["platform_environment"].AsText(), "production");
	EXPECT_FALSE(data.Find("platform_x") || data.Find(""));

	services.Inject(
		{.kind = FaultKind::Error, .path = "/api/v1/player", .status = 200, .body = "<html>Sign in</html>"});
	std::optional<PlatformError> error;
	journeys->UpdatePlayerData({{"league", "iron"}}, {}, [&](const PlatformError& failure) { error = failure; });
	WaitFor([&] { return error.has_value(); });
}

TEST_F(PlayerJourneyTest, AnUnreadableStateIsAFailure) {
	Start();
	services.Inject({FaultKind::Garbage, "/api/v1/player"});
	std::optional<PlatformError> error;
	journeys->GetPlayerJourneys({}, [&](const PlatformError& failure) { error = failure; });
	WaitFor([&] { return error.has_value(); });
	EXPECT_EQ(error->errorCode, 200);
	EXPECT_TRUE(error->errorMessage.starts_with("Exception occurred when parsing and processing response data: "));
	EXPECT_EQ(Count("sync-state-failed"), 1u);
}

TEST_F(PlayerJourneyTest, OnlyConditionsAndCountersOfAStepMayBeNull) {
	Start();
	TestServer server;
	JsonValue moved = services.Settings();
	moved["ServiceHosts"]["Port"] = std::stoi(server.url().substr(server.url().rfind(':') + 1));
	const Replaced<PlatformSettings> movedSettings(std::make_shared<PlatformSettings>(moved));
	const auto api = Make<PlayerJourneyApi>("token",
		std::static_pointer_cast<IPlatformNetworkingInternal>(platform->networkClient), *platform, *platform->logger);
	const std::pair<std::string, bool> cases[] = {{R"({"journeyConfigs":[{"steps":[{"counters":[null]}]}]})", true},
		{R"({"journeyConfigs":[{"Steps":[null]}]})", false}, {"null", false}, {"", false}};
	for (const auto& [body, isRead] : cases) server.Answer("GET", "/api/v1/journeys/configs", {.body = body});
	for (const auto& [body, isRead] : cases) {
		std::optional<bool> outcome;
		api->GetJourneyConfigs({"1"}, [&](const auto&) { outcome = true; }, [&](const auto&) { outcome = false; });
		WaitFor([&] { return outcome.has_value(); });
		EXPECT_EQ(outcome, isRead) << body;
	}
}

} // namespace
