#include "velmora/platform/popups/rules/RemoteActions.h"
#include "kit/TestClock.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/platform/builder/VelmoraPlatform.h"
#include "velmora/platform/popups/PopupsFixture.h"
#include "velmora/platform/popups/rules/criteria/CriteriaFieldFetcherDelegator.h"

using namespace velmora::Popups;

class RemoteActionsTest : public PopupsFixture {
protected:
	// "stage_won" from stage 5 on shows the popup "gift", once a day.
	void DefineGiftRule() {
		Define("gift");
		services.Get<PopupService>()->SetRules(JsonValue::Parse(R"({
			"triggers":[{"id":1,"event_name":"stage_won","rules":[{"id":12,"criteria":[{"id":2},{"id":3}],"action":{"id":7}}]}],
			"criteria":[{"id":2,"operation":["!event.stage","$GEQ","5"]},
				{"id":3,"operation":["!counter.days.1.actions.7","$LT","1"]}],
			"actions":[{"id":7,"type":"liveops-popup","payload":"{\"popupId\":\"gift\"}"}]})"));
	}

	std::shared_ptr<PTConfig> CopyOfConfig() { return std::make_shared<PTConfig>(service().configuration()); }
};

TEST_F(RemoteActionsTest, AnEventShowsAPopupWhoseActionReachesTheHost) {
	DefineGiftRule();
	Start();
	ASSERT_FALSE(tool().IsPopupDownloaded("gift")) << "the request is meant to wait for the download";
	platform->analytics->SendEvent("stage_won", {{"stage", "4"}});
	EXPECT_EQ(Events("ra:eligible-rules").back().At("rules"), R"({"12" : {"CriteriaMatch":false,"RuleEnabled":true}})");
	platform->analytics->SendEvent("stage_won", {{"stage", "5"}});
	WaitFor([this] { return tool().popupVisible(); });
	EXPECT_EQ(shown, Texts{"gift"});
	EXPECT_EQ(Events("popups:show-popups-success").at(0).At("impression"), "null-impression");
	Play(40);
	EXPECT_EQ(log.Count(LogKind::Warning), log.Count(LogKind::Warning, "Popup data not downloaded yet!"));

	Texts clicked;
	platform->popups->onPopupClicked().Bind([&](const std::string& id) { clicked.push_back(id); });
	Tap({800, 1850});
	ASSERT_TRUE(tool().popupVisible()) << "that was beside the link";
	Tap({200, 1850});
	ASSERT_EQ(host->actions.size(), 1u);
	EXPECT_EQ(clicked, Texts{"gift"});
	EXPECT_EQ(host->actions[0].name, "claim");
	EXPECT_EQ(host->actions[0].metadata.At("gift"), "7");
	EXPECT_FALSE(tool().popupVisible());

	Start(); // the count of the action outlasts the restart
	platform->analytics->SendEvent("stage_won", {{"stage", "6"}});
	EXPECT_EQ(Events("ra:eligible-rules").size(), 1u);
	EXPECT_TRUE(Events("ra:actions-executed").empty());
}

TEST_F(RemoteActionsTest, FailedFetchesLeaveTheRulesInForce) {
	DefineGiftRule();
	Start();
	std::size_t failures = 0;
	for (const Fault& fault : {Fault{.kind = FaultKind::Error, .status = 404}, Fault{.kind = FaultKind::Garbage}}) {
		services.ClearFaults();
		services.Inject(fault);
		engine.Step(600);
		++failures;
		WaitFor([&] { return Events("ra:get-rules-failed").size() >= failures; });
		platform->analytics->SendEvent("stage_won", {{"stage", "1"}});
		EXPECT_EQ(Events("ra:eligible-rules").size(), failures);
	}
}

TEST_F(RemoteActionsTest, OneExclusiveActionRunsAndOwnEventsDoNotRecurse) {
	services.Get<PopupService>()->SetRules(JsonValue::Parse(R"({
		"triggers":[{"id":1,"event_name":"popupoffers:ra:eligible-rules","rules":[
			{"id":1,"criteria":[{"id":5},{"id":99}],"action":{"id":1}},{"id":2,"action":{"id":1}},{"id":3,"action":{"id":2}}]}],
		"criteria":[{"id":5,"operation":["$malformed"]}],
		"actions":[{"id":1,"type":"a"},{"id":2,"type":"b","composable":true}]})"));
	Start();
	platform->analytics->SendEvent("popupoffers:ra:eligible-rules");
	ASSERT_EQ(Events("ra:actions-executed").size(), 1u);
	EXPECT_EQ(Events("ra:actions-executed")[0].At("actions"),
		R"({"1" : {"ActionId":1,"ActionType":"a"},"3" : {"ActionId":2,"ActionType":"b"}})");
	EXPECT_EQ(Events("ra:error-malformed-criteria").size(), 1u);
	EXPECT_EQ(Events("ra:error-missing-criteria").size(), 1u);
}

TEST_F(RemoteActionsTest, CountersAreSavedWhenTheAppPausesOrResumesButNotTooOften) {
	TestClock clock;
	DefineGiftRule();
	Start();
	platform->analytics->SendEvent("stage_won", {{"stage", "1"}});
	AppLifecycle::Current().RaiseBackground();
	const std::string file = Files::Join(Folders::Current().persistent, "ra_counterstorage_events_v2.bin");
	EXPECT_EQ(CounterStorage::Deserialize(Files::ReadAllBytes(file)).CountOverSessions("stage_won", 1, 1), 1);
	AppLifecycle::Current().RaiseForeground();
	EXPECT_EQ(Events("ra:counter-save").size(), 1u);
	AppLifecycle::Current().RaiseBackground();
	clock.Pass(2);
	AppLifecycle::Current().RaiseForeground();
	EXPECT_EQ(Events("ra:counter-save").size(), 2u);
}

TEST_F(RemoteActionsTest, DebugModeTellsWhyNothingWasShownAndWhatWasCounted) {
	TestClock clock;
	Start();
	services.Get<PopupService>()->SetRules(JsonValue::Parse(R"({
		"triggers":[{"id":1,"event_name":"won","rules":[
			{"id":1,"action":{"id":1}},{"id":2,"action":{"id":2}},{"id":3,"action":{"id":3}}]}],
		"actions":[{"id":1,"type":"liveops-popup","composable":true,"payload":"broken"},
			{"id":2,"type":"liveops-popup","composable":true,"payload":"null"},
			{"id":3,"type":"liveops-popup","composable":true,"payload":"{}"}]})"));
	const auto config = CopyOfConfig();
	int installedSets = 0;
	const RemoteActionsOptions debug{.url = services.url(),
		.tenantId = "tenant",
		.bundleId = "com.example",
		.counterFolder = folder.path(),
		.customFieldFetcher = std::make_shared<CriteriaFieldFetcherDelegator>(config->analyticsHandler),
		.setupFinished = [&] { ++installedSets; },
		.enableDebugMode = true};
	const auto actions = Make<RemoteActions>(
		config, debug, SharedFrom(&tool()), *VelmoraPlatform::current()->applicationEvents);
	WaitFor([&] { return installedSets == 1; });

	platform->analytics->SendEvent("won");
	EXPECT_EQ(Events("ra:popup-action-not-found").at(0).At("rule-id"), "1");
	EXPECT_EQ(Events("ra:popup-action-null").at(0).At("rule-id"), "2");
	EXPECT_EQ(Events("ra:popup-id-is-null-or-empty").at(0).At("rule-id"), "3");
	actions->Dispose();
	const AnalyticsParameters saved = Events("ra:counter-save").at(0);
	EXPECT_EQ(saved.At("action_counters"), "{}");
	EXPECT_EQ(saved.At("event_counters"),
		R"({"won":{"days":[{"timeFrameValue":20240,"countValue":1}],"sessions":[{"timeFrameValue":1,"countValue":1}]}})");
}

TEST_F(RemoteActionsTest, APauseParksAFailingFetchUntilItIsResumed) {
	Start();
	const std::string path = "/api/v1/tenants/paused/rules";
	services.Inject({.kind = FaultKind::Error, .path = path, .status = 503});
	int fetched = 0;
	const auto api = Make<RulesApi>(
		CopyOfConfig(), services.url(), "paused", [&](const ApiConfig&) { ++fetched; },
		[](const ApiError&) { FAIL(); });
	const auto failures = [this] { return log.Count(LogKind::Warning, "will retry; status code: 503"); };
	api->GetRules();
	WaitFor([&] { return failures() == 1; });
	api->Pause(); // the retry is on its way already
	WaitFor([&] { return failures() == 2; });

	services.ClearFaults();
	const std::size_t sent = services.requests(path).size();
	api->GetRules();
	Define("later");
	Download({"later"}); // time enough for a request that should not be sent
	EXPECT_EQ(services.requests(path).size(), sent);
	api->Resume();
	WaitFor([&] { return fetched == 1; });
}
