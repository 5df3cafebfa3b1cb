#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/platform/core/UrlOpener.h"
#include "velmora/platform/crosspromo/ClickLinkCache.h"
#include "velmora/platform/crosspromo/CrossPromoAnalytics.h"
#include "velmora/platform/crosspromo/ICrossPromoServiceInternal.h"
#include "velmora/platform/deeplinks/DeepLinkApi.h"
#include "velmora/platform/device/VelmoraApp.h"

namespace velmora {
class DeepLinkService;
class IPlatformApplicationEvents;
class IPlatformDeviceInfo;
class ITrackingTransparency;
} // namespace velmora

namespace velmora::CrossPromo {

class CrossPromoImpressionTracker;
class CrossPromoPopups;

// Generates click links through the deep link service, reports their views and clicks, and tracks the installs that
// they led to. CrossPromoPopups shows the popups requested by player journeys.
class CrossPromoService : public Owned, public ICrossPromoServiceInternal {
public:
	static constexpr char InstallEventsCacheKey[] = "install_events_cache";
	static constexpr char ClickLinksByCampaignIdCacheKey[] = "click_links_cache";
	static constexpr char ClickLinksByPopupIdCacheKey[] = "click_links_by_popup_id_cache";

	struct Dependencies {
		std::shared_ptr<DeepLinks::DeepLinkApi> deepLinkApi;
		std::shared_ptr<IPlatformNetworkingInternal> networking;
		std::shared_ptr<IPlatformLogger> logger;
		std::shared_ptr<IPlatformDeviceInfo> deviceInfo;
		std::shared_ptr<ITrackingTransparency> trackingTransparency;
		std::shared_ptr<CrossPromoCacheManager> cacheManager;
		std::shared_ptr<IAnalytics> analytics; // may be null
		std::shared_ptr<IUrlOpener> urlOpener;
	};

	explicit CrossPromoService(Dependencies dependencies);
	// Updates the installs now, whenever the app returns to the foreground, and after this app's own install was
	// reported. `deepLinkService` may be null.
	void Start(IPlatformApplicationEvents& applicationEvents, DeepLinkService* deepLinkService);
	void Dispose() override;

	Token OnCrossPromoInstall(Callback<Installs> handler) override;
	const Installs& installs() const override { return publishedInstalls; }
	std::optional<ClickLink> GetClickLink(const std::string& campaignId) override;
	Task<Result<ClickLink>> GenerateClickLink(
		std::string campaignId, std::optional<DeepLinks::Metadata> metadata, std::int64_t expiresInSeconds) override;
	void OnView(const std::optional<ClickLink>& clickLink) override;
	void OnClick(const std::optional<ClickLink>& clickLink) override;
	bool IsTargetAppInstalled(const std::optional<ClickLink>& clickLink) const override;

	Task<Result<Installs>> FetchInstalls() override;
	Task<Result<DeepLinks::InstallEvent>> SimulateTargetInstallEvent(ClickLink clickLink) override;
	Task<Result<DeepLinks::CrossPromoCampaign>> CreateCampaign(
		DeepLinks::CreateCrossPromoCampaignRequest request) override;
	void ClearCache() override;
	void SetEventSource(std::shared_ptr<ICrossPromoEventSource> eventSource) override;
	void SetActionDelegate(std::shared_ptr<ICrossPromoActionDelegate> actionDelegate) override;

private:
	DeepLinks::Device CreateDevice() const;
	void UpdateInstalls();
	void UpdateInstallsLocalCache(const Installs& received);
	void UpdateInstalledVelmoraApps();
	Task<> TrackView(ClickLink clickLink);
	void OpenShortUrl(const ClickLink& clickLink);

	const Dependencies services;
	const std::shared_ptr<IPlatformLogger> logger;
	const CrossPromoAnalytics analytics;
	const std::shared_ptr<CrossPromoImpressionTracker> impressionTracker;
	OrderedMap<std::string, DeepLinks::InstallEvent> installEventsMap; // by id; only those with a click link
	ClickLinkCache clickLinksByCampaignIdCache;
	const std::shared_ptr<ClickLinkCache> clickLinksByPopupIdCache;
	const std::shared_ptr<CrossPromoPopups> popups;
	Installs publishedInstalls;
	std::vector<VelmoraApp> installedVelmoraApps;
	BindableEvent<Installs> installsUpdated{true};
	Disposables disposables;
};

} // namespace velmora::CrossPromo
