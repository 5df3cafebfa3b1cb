#include "kit/RecordingLog.h"
#include "kit/Replaced.h"
#include "kit/RunUntil.h"
#include "kit/TestFolder.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/phone/desktop/DesktopInstallIdentity.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/platform/PlatformFakes.h"
#include "velmora/platform/core/PlayerPrefsProvider.h"
#include "velmora/platform/core/logging/PlatformLoggerBuilder.h"
#include "velmora/platform/core/threading/PlatformThreading.h"
#include "velmora/platform/device/PlatformPlayerConsent.h"
#include "velmora/platform/device/TrackingTransparencyService.h"

#include <gtest/gtest.h>

using enum DataCollectionConsentStatus;

namespace {

class ConsentTest : public testing::Test {
protected:
	TestFolder folder;
	RecordingLog log;
	Engine engine;
	std::shared_ptr<DesktopInstallIdentity> identity = std::make_shared<DesktopInstallIdentity>();
	Replaced<IInstallIdentity> replaced{identity};
	std::shared_ptr<PlatformThreading> threading = Make<PlatformThreading>();
	std::shared_ptr<FakeDeviceInfo> deviceInfo = std::make_shared<FakeDeviceInfo>();
	std::shared_ptr<FakeAnalytics> analytics = std::make_shared<FakeAnalytics>();

	std::shared_ptr<PlatformPlayerConsent> Start(const std::string& country) {
		deviceInfo->country = country;
		const auto logger = PlatformLoggerBuilder({}, threading).Build();
		return Make<PlatformPlayerConsent>(logger, deviceInfo, std::make_shared<PlayerPrefsProvider>());
	}
	std::string Events() const {
		std::string ids;
		for (const auto& event : analytics->events) {
			ids += event.id + " ";
		}
		return ids;
	}
	static int stored() { return Preferences::Current().GetInteger("QJX_PLAYER_CONSENT_VALUE", -1); }
};

} // namespace

TEST_F(ConsentTest, AsksOnlyInRegulatedCountries) {
	const struct {
		const char* country;
		DataCollectionConsentStatus status;
		bool isRequired;
	} cases[] = {{"US", NotApplicable, false}, {"de", NotApplicable, false}, {"DE", Unknown, true}};
	for (const auto& each : cases) {
		Preferences::Current().DeleteAll();
		const auto consent = Start(each.country);
		EXPECT_EQ(consent->isConsentRequestRequired(), each.isRequired) << each.country;
		EXPECT_EQ(consent->consentStatus(), each.status) << each.country;
		EXPECT_EQ(stored(), static_cast<int>(each.status)) << each.country;
	}
}

TEST_F(ConsentTest, TellsEachChangeOnceAndReportsGrants) {
	const auto consent = Start("DE");
	consent->EnableAnalytics(std::make_shared<PlayerConsentAnalytics>(analytics));
	std::vector<DataCollectionConsentStatus> heard;
	int requests = 0;
	consent->onConsentStatusUpdated().Bind([&](DataCollectionConsentStatus status) { heard.push_back(status); });
	consent->onConsentRequestRequired().Bind([&] {
		++requests;
		EXPECT_EQ(consent->consentStatus(), Unknown);
	});
	consent->ConsentToDataCollection();
	consent->ConsentToDataCollection();
	EXPECT_EQ(requests, 1);
	EXPECT_EQ(Events(), "UserDataConsent ");
	consent->ForbidDataCollection();
	consent->ForbidDataCollection();
	EXPECT_EQ(heard, (std::vector{Granted, Denied}));
	EXPECT_TRUE(log.Has(LogKind::Information, "[PlayerConsent] User had already forbidden data collection."));
}

TEST_F(ConsentTest, AsksAgainAfterAMoveToARegulatedCountry) {
	Start("US")->consentStatus();
	const auto consent = Start("FR");
	consent->EnableAnalytics(std::make_shared<PlayerConsentAnalytics>(analytics));
	EXPECT_TRUE(consent->isConsentRequestRequired());
	consent->ConsentToDataCollection();
	EXPECT_EQ(Events(), "NotApplicableConsentChanged UserDataConsent ");

	const auto next = Start("FR");
	next->EnableAnalytics(std::make_shared<PlayerConsentAnalytics>(analytics));
	EXPECT_EQ(Events(), "NotApplicableConsentChanged UserDataConsent UserDataConsent ");
}

TEST_F(ConsentTest, TakesOverTheAnswerOfOlderVersionsOnce) {
	identity->legacyConsent = 2;
	EXPECT_EQ(Start("DE")->consentStatus(), Granted);
	identity->legacyConsent = 3;
	EXPECT_EQ(Start("DE")->consentStatus(), Granted);
	Preferences::Current().DeleteAll();
	identity->legacyConsent = 77;
	EXPECT_EQ(Start("DE")->consentStatus(), Unknown);
}

TEST_F(ConsentTest, ResolvesTrackingOnceOnTheMainThread) {
	const std::string id = "38400000-8cf0-11bd-b23e-10b96e40000d";
	const std::string withheld = "00000000-0000-0000-0000-000000000000";
	const struct {
		std::string id;
		bool isLimited;
		TrackingTransparencyStatus status;
		std::string shown;
	} cases[] = {{id, false, TrackingTransparencyStatus::Granted, id},
		{id, true, TrackingTransparencyStatus::Denied, id}, {" ", false, TrackingTransparencyStatus::Denied, withheld}};
	for (const auto& each : cases) {
		identity->advertisingId = each.id;
		identity->isTrackingLimited = each.isLimited;
		const auto service = Make<TrackingTransparencyService>(threading);
		EXPECT_EQ(service->status(), TrackingTransparencyStatus::Pending);
		EXPECT_EQ(service->advertisementId(), withheld);
		std::vector<TrackingTransparencyStatus> heard;
		const auto listen = [&](TrackingTransparencyStatus status) {
			EXPECT_TRUE(MainThread::isCurrent());
			heard.push_back(status);
		};
		service->onStatusResolved().Bind(listen);
		ASSERT_TRUE(RunUntil([&] { return !heard.empty(); }));
		service->onStatusResolved().Bind(listen);
		service->ShowPopup();
		EXPECT_EQ(heard, (std::vector{each.status, each.status}));
		EXPECT_EQ(service->advertisementId(), each.shown);
	}
}

TEST_F(ConsentTest, DropsTheAnswerToAServiceThatIsGone) {
	const long holders = threading.use_count();
	bool isHeard = false;
	Make<TrackingTransparencyService>(threading)->onStatusResolved().Bind(
		[&isHeard](const TrackingTransparencyStatus&) { isHeard = true; });
	Owned::FreeReleased();
	// The background job holds the threading until it has handed its answer over.
	ASSERT_TRUE(RunUntil([&] { return threading.use_count() == holders; }));
	MainThread::RunPosted();
	EXPECT_FALSE(isHeard);
}
