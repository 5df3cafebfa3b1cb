/*
 * Checks how MediationAdsWrapper shows rewarded advertisements, passes on consent and starts up. A
 * scripted service replaces the real one, and stepping the engine lets the wrapper's tasks go on.
 * The fixture initializes the wrapper before each test and disposes of it afterwards; the last
 * test does both itself, because its service never finishes initializing.
 */
#include "game/ads/MediationAdsWrapper.h"

#include "game/account/NetworkConnection.h"
#include "game/app/PlatformSubstitutes.h"
#include "kit/GameLog.h"
#include "kit/Replaced.h"
#include "kit/TestFolder.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/phone/desktop/ScriptedAdvertisements.h"
#include "velmora/platform/PlatformFakes.h"
#include "velmora/platform/device/IPlayerConsent.h"

#include <gtest/gtest.h>

namespace {

// Tests write `status` directly. No method here raises an event, so the wrapper has to read the
// status to learn of a change.
struct FakeConsent : IPlayerConsent {
	using Status = DataCollectionConsentStatus;
	Status status = Status::Unknown;
	BindableEvent<Status> updated;
	BindableEvent<> required;

	IEventBinder<Status>& onConsentStatusUpdated() override { return updated; }
	IEventBinder<>& onConsentRequestRequired() override { return required; }
	bool isConsentRequestRequired() override { return false; }
	bool isUserInRegulatedRegion() const override { return false; }
	Status consentStatus() override { return status; }
	void ConsentToDataCollection() override { status = Status::Granted; }
	void ForbidDataCollection() override { status = Status::Denied; }
};

// Notes the ids of the events and marks those sent as one-time with " once". The using declaration
// keeps the base's other overloads of SendEvent visible, which the override would hide.
struct EventRecorder : AnalyticsDummy {
	using AnalyticsDummy::SendEvent;
	std::vector<std::string> events;
	void SendEvent(const std::string& eventId, const Parameters&, bool oneTime) override {
		events.push_back(eventId + (oneTime ? " once" : ""));
	}
};

class MediationAdsWrapperTest : public testing::Test {
protected:
	MediationAdsWrapperTest() {
		wrapper->Init("player", analytics).Forget();
		Step();
	}
	~MediationAdsWrapperTest() override { wrapper->Dispose(); }

	void Step(int frames = 5, double seconds = 0.1) {
		for (int i = 0; i < frames; ++i) engine.Step(seconds);
	}
	RewardedAdsResult Show() {
		const auto show = wrapper->ShowRewarded("store");
		// Passes 2000 seconds in 20 frames, to outlast the waits of the wrapper, since the result
		// is read right after.
		Step(20, 100);
		return show.result();
	}

	TestFolder folder;
	GameLog log;
	Engine engine;
	// The service and its replacement come before the wrapper, so they are in place when it is
	// made and still there when it is destroyed.
	std::shared_ptr<ScriptedAdvertisements> service = Make<ScriptedAdvertisements>();
	Replaced<IRewardedAdvertisements> replaced{service};
	std::shared_ptr<FakeConsent> consent = std::make_shared<FakeConsent>();
	std::shared_ptr<EventRecorder> analytics = std::make_shared<EventRecorder>();
	std::shared_ptr<MediationAdsWrapper> wrapper = Make<MediationAdsWrapper>("unit", consent);
};

} // namespace

TEST_F(MediationAdsWrapperTest, ShowsOneAdvertisementAtATime) {
	const auto first = wrapper->ShowRewarded("store");
	// The first is still open, as no frame has passed. The second is refused at once, without a
	// step, and must not disturb the first.
	EXPECT_EQ(wrapper->ShowRewarded("store").result(), RewardedAdsResult::NotDisplayed);
	Step();
	EXPECT_EQ(first.result(), RewardedAdsResult::DisplayedWithSuccess);
	EXPECT_EQ(analytics->events, std::vector<std::string>{"ads:view-start once"});
	EXPECT_EQ(Show(), RewardedAdsResult::DisplayedWithSuccess);
}

TEST_F(MediationAdsWrapperTest, OneThatCannotBeShownLeavesRoomForTheNext) {
	service->displays = false;
	EXPECT_EQ(Show(), RewardedAdsResult::NotDisplayed);
	service->displays = true;
	EXPECT_EQ(Show(), RewardedAdsResult::DisplayedWithSuccess);
	// Two attempts, one event: the advertisement that was not displayed does not count as a second
	// view.
	EXPECT_EQ(analytics->events.size(), 1u);
}

TEST_F(MediationAdsWrapperTest, ClaimsNoConsentThatNobodyGave) {
	using enum DataCollectionConsentStatus;
	for (const auto status : {Granted, Unknown, Denied, NotApplicable}) {
		consent->status = status;
		// Initializes again for each status, as the consent is handed over there. Unknown must be
		// passed on as no consent, while NotApplicable counts as consent.
		wrapper->Init("player", analytics).Forget();
		EXPECT_EQ(service->hasConsent, status == Granted || status == NotApplicable) << NameOf(status);
	}
}

TEST(MediationAdsWrapper, AFirstStartDoesNotWaitForEver) {
	const TestFolder folder;
	Engine engine;
	const auto service = Make<ScriptedAdvertisements>();
	const Replaced<IRewardedAdvertisements> replaced(service);
	service->initializes = false;
	const auto wrapper = Make<MediationAdsWrapper>("unit", std::make_shared<FakeConsent>());
	const auto start = wrapper->Init("player", nullptr);
	// The service never reports that it is ready, so a time limit has to end the start: not yet
	// after 9 seconds, but by 11.
	engine.Step(9);
	EXPECT_FALSE(start.isEnded());
	engine.Step(2);
	EXPECT_TRUE(start.isEnded());
	wrapper->Dispose();
}
