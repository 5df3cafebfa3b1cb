/*
 * Drives one rewarded advertisement at a time through an event-based service and turns its events
 * into one awaited result. ShowRewarded moves the stage from Idle to Loading, binds the events,
 * starts a timeout and either shows a ready advertisement or requests a load; ShowLoaded moves on
 * to Watching. Finish ends the show from an event or from the timeout, preloads the next
 * advertisement and completes the result. Init has to run first, since it initializes the service.
 */
#include "game/ads/MediationAdsWrapper.h"

#include "game/account/NetworkConnection.h"
#include "game/logging/AppLogger.h"
#include "game/rules/TimeLimit.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/phone/RewardedAdvertisements.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/device/IPlayerConsent.h"

namespace critters {

namespace {

constexpr const char* TrackingStatusKey = "AdsTrackingStatus";
constexpr double InitializationTimeout = 10; // seconds
constexpr double LoadTimeout = 30;
constexpr double ViewTimeout = 600; // the player may leave an advertisement open

IRewardedAdvertisements& TheService() { return IRewardedAdvertisements::Current(); }

void LogWaterfallInfo(const AdvertisementWaterfall& waterfall) {
	constexpr const char* caller = "LogWaterfallInfo";
	AppLogger::Debug(Format("Waterfall Name: {0} and Test Name: {1}", waterfall.name, waterfall.testName), caller);
	AppLogger::Debug(Format("Waterfall latency was: {0} milliseconds", waterfall.latency), caller);
	// Credentials must not be logged.
	for (const auto& network : waterfall.networks) {
		AppLogger::Debug(Format("Network -> {0}\n...adLoadState: {1}\n...latency: {2} milliseconds\n...error: {3}",
							 network.network, network.loadState, network.latency, network.error),
			caller);
	}
}

} // namespace

Task<> MediationAdsWrapper::Init(std::string userId, std::shared_ptr<IAnalytics> analyticsModule) {
	analytics = std::move(analyticsModule);
	const Completion<> initialized;
	// Bound before Initialize is called, so the event cannot be missed if it comes at once.
	disposables.Add(TheService().initialized().Bind(this, [this, initialized] {
		AppLogger::Debug("Advertisements are ready", "Init");
		TheService().Load(adUnit);
		initialized.TrySet();
	}));
	using enum DataCollectionConsentStatus;
	const auto status = playerConsent->consentStatus();
	TheService().SetConsent(status == Granted || status == NotApplicable);
	TheService().Initialize();
	TheService().SetUserId(userId);
	if (Preferences::Current().GetInteger(TrackingStatusKey) != 0) co_return;

	AppLogger::Debug("Tracking was never resolved, waiting for ads initialization", "Init");
	// After a timeout nothing is stored, so the next start waits again; once the status is stored,
	// Init returns without waiting.
	const bool isResolved = co_await EndsWithin(InitializationTimeout, initialized);
	if (isResolved) Preferences::Current().SetInteger(TrackingStatusKey, 1);
}

Task<RewardedAdsResult> MediationAdsWrapper::ShowRewarded(std::string tag) {
	if (stage != Stage::Idle) co_return RewardedAdsResult::NotDisplayed;
	stage = Stage::Loading;
	// A completion takes one outcome, so each show needs a fresh one.
	result = {};
	ListenToShow(tag);
	WatchOverShow(show.token()).Forget();
	if (TheService().IsReady(adUnit)) {
		AppLogger::Debug("Ad is ready", "ShowRewarded");
		ShowLoaded(tag);
	} else if (!NetworkConnection::isConnected()) {
		EndShow();
		co_return RewardedAdsResult::NotDisplayed;
	} else {
		AppLogger::Debug("Waiting for ad to load", "ShowRewarded");
		TheService().Load(adUnit);
	}
	co_return co_await result;
}

void MediationAdsWrapper::ListenToShow(std::string tag) {
	auto& service = TheService();
	const auto fail = [this](const AdvertisementNotice& notice) {
		LogWaterfallInfo(notice.waterfall);
		Finish(RewardedAdsResult::NotDisplayed);
	};
	showBindings.Add({
		service.loaded().Bind(this,
			[this, tag](const AdvertisementNotice& notice) {
				LogWaterfallInfo(notice.waterfall);
				ShowLoaded(tag);
			}),
		service.loadFailed().Bind(this, fail),
		service.displayFailed().Bind(this, fail),
		service.hidden().Bind(this,
			[this](const AdvertisementNotice& notice) {
				SendViewStart(notice);
				Finish(RewardedAdsResult::DisplayedWithSuccess);
			}),
		service.rewarded().Bind(this,
			[](const AdvertisementNotice& notice) {
				AppLogger::Debug(
					Format("Rewarded user: {0} {1}", notice.rewardAmount, notice.rewardLabel), "ShowRewarded");
			}),
	});
}

// Loading gets 30 seconds. If the advertisement is being watched by then, 600 more follow: one
// shown at once may stay open for 630 seconds, one shown after 29 seconds for 601.
Task<> MediationAdsWrapper::WatchOverShow(CancellationToken showEnded) {
	co_await Delay(LoadTimeout, showEnded);
	if (stage == Stage::Watching) co_await Delay(ViewTimeout, showEnded);
	Finish(RewardedAdsResult::NotDisplayed);
}

void MediationAdsWrapper::ShowLoaded(const std::string& tag) {
	// The loaded event may come again while an advertisement is on the screen; only the first one
	// in a show leads to Show.
	if (stage != Stage::Loading) return;
	stage = Stage::Watching;
	TheService().Show(adUnit, tag);
}

void MediationAdsWrapper::EndShow() {
	showBindings.Dispose();
	show.Replace();
	stage = Stage::Idle;
}

void MediationAdsWrapper::Finish(RewardedAdsResult outcome) {
	// The show ends before the next load starts; otherwise the loaded event of the preload could
	// reach ShowLoaded. The stage is Idle again before the result is set, so the awaiting caller
	// can start another show. TrySet lets the first outcome win, so the event is raised at most
	// once for each show.
	EndShow();
	TheService().Load(adUnit);
	if (result.TrySet(outcome)) adWatched.Trigger();
}

void MediationAdsWrapper::SendViewStart(const AdvertisementNotice& notice) const {
	// Null until Init has been called.
	if (!analytics) return;
	analytics->SendEvent("ads:view-start",
		{{"provider", notice.network}, {"type", notice.format}, {"provider_placement_id", notice.networkPlacement},
			{"placement", notice.placement}, {"revenue", Format("{0}", notice.revenue)},
			{"sdkVersion", TheService().name() + "-" + TheService().version()}, {"isRTB", "0"}},
		true);
}

void MediationAdsWrapper::Dispose() {
	disposables.Dispose();
	EndShow();
}

} // namespace critters
