#pragma once

#include "game/ads/IAdsWrapper.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/tasks/Completion.h"

namespace velmora {
class IPlayerConsent;
struct AdvertisementNotice;
struct AdvertisementWaterfall;
} // namespace velmora

namespace critters {

// Shows rewarded advertisements through the device's mediation service. One is shown at a time, and the next one is
// preloaded. An advertisement that the player closes early still counts as watched. The game never asks for consent to
// personal advertisements, so where the law requires it, there is none.
class MediationAdsWrapper : public Owned, public IAdsWrapper {
public:
	MediationAdsWrapper(std::string adUnit, std::shared_ptr<IPlayerConsent> playerConsent)
		: adUnit(std::move(adUnit)), playerConsent(std::move(playerConsent)) {}

	// At the first start of the app, waits for the service to initialize, with a timeout.
	Task<> Init(std::string userId, std::shared_ptr<IAnalytics> analytics) override;
	void OnAppPause(bool) override {}
	Task<RewardedAdsResult> ShowRewarded(std::string tag) override;
	IEventBinder<>& onAdWatched() override { return adWatched; }
	void Dispose() override;

private:
	enum class Stage { Idle, Loading, Watching };

	void ListenToShow(std::string tag);
	// Ends an advertisement if the service does not report its end in time.
	Task<> WatchOverShow(CancellationToken showEnded);
	void ShowLoaded(const std::string& tag);
	void EndShow();
	void Finish(RewardedAdsResult result);
	void SendViewStart(const AdvertisementNotice& notice) const;

	const std::string adUnit;
	const std::shared_ptr<IPlayerConsent> playerConsent;
	std::shared_ptr<IAnalytics> analytics;
	Disposables disposables;
	Disposables showBindings;
	CancellationSource show;
	Stage stage = Stage::Idle;
	Completion<RewardedAdsResult> result;
	BindableEvent<> adWatched;
};

} // namespace critters
