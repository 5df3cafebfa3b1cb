#include "velmora/platform/crosspromo/CrossPromoService.h"

#include "velmora/base/Guid.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/PlatformService.h"
#include "velmora/platform/crosspromo/CrossPromoImpressionTracker.h"
#include "velmora/platform/crosspromo/WebUrl.h"
#include "velmora/platform/crosspromo/popups/CrossPromoPopups.h"
#include "velmora/platform/deeplinks/DeepLinkService.h"
#include "velmora/platform/deeplinks/DescribeDevice.h"
#include "velmora/platform/device/IPlatformApplicationEvents.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/ITrackingTransparency.h"

#include <algorithm>

namespace velmora::CrossPromo {

using DeepLinks::InstallEvent;

namespace {

constexpr char SimulationFailed[] = "Failed to simulate target install event: ";

std::exception_ptr Explained(const char* explanation, const ResultState& failed) {
	return FailureWith(explanation + MessageOfFailure(failed.exception()));
}

DeepLinks::PublicInstallInfo SimulatedInstallOf(const std::string& tenantId) {
	return {.installId = Guid::New().ToText(),
		.bundleId = "com.velmora." + tenantId,
		.appVersion = "1.0.0",
		.buildNumber = "77",
		.timestamp = DateTime::UtcNow().unixSeconds()};
}

} // namespace

CrossPromoService::CrossPromoService(Dependencies dependencies)
	: services(std::move(dependencies)),
	  logger(services.logger->WithPrefix(PlatformServices::LogPrefix(PlatformService::CrossPromo))),
	  analytics(services.analytics),
	  impressionTracker(Make<CrossPromoImpressionTracker>(services.networking, logger, analytics)),
	  installEventsMap(services.cacheManager->Load<InstallEvent>(InstallEventsCacheKey)),
	  clickLinksByCampaignIdCache(services.cacheManager, ClickLinksByCampaignIdCacheKey),
	  clickLinksByPopupIdCache(std::make_shared<ClickLinkCache>(services.cacheManager, ClickLinksByPopupIdCacheKey)),
	  popups(Make<CrossPromoPopups>(services.deepLinkApi, clickLinksByPopupIdCache, logger, analytics)) {}

void CrossPromoService::Start(IPlatformApplicationEvents& applicationEvents, DeepLinkService* deepLinkService) {
	auto& enteredForeground = applicationEvents.applicationEnteredForeground();
	disposables.Add({enteredForeground.Bind(this, &CrossPromoService::UpdateInstalls),
		enteredForeground.Bind(this, &CrossPromoService::UpdateInstalledVelmoraApps),
		popups->onView().Bind(this, &CrossPromoService::OnView),
		popups->onClick().Bind(this, &CrossPromoService::OnClick)});
	if (deepLinkService)
		disposables.Add(deepLinkService->onInstallEventSent().Bind(this, &CrossPromoService::UpdateInstalls));
	UpdateInstalls();
	UpdateInstalledVelmoraApps();
}

void CrossPromoService::Dispose() {
	popups->SetEventSource(nullptr);
	disposables.Dispose();
	installsUpdated.Dispose();
}

DeepLinks::Device CrossPromoService::CreateDevice() const {
	return DeepLinks::DescribeDevice(*services.deviceInfo, *services.trackingTransparency);
}

std::optional<ICrossPromoService::ClickLink> CrossPromoService::GetClickLink(const std::string& campaignId) {
	clickLinksByCampaignIdCache.RemoveExpired();
	clickLinksByPopupIdCache->RemoveExpired();
	if (const ClickLink* link = clickLinksByCampaignIdCache.Find(campaignId)) return *link;
	if (const ClickLink* link = clickLinksByPopupIdCache->FindByCampaign(campaignId)) return *link;
	for (const auto& [id, install] : installEventsMap) {
		const auto& link = install.sourceCrossPromoClickLink;
		if (link && link->campaignId == campaignId) return link;
	}
	return {};
}

Task<Result<ICrossPromoService::ClickLink>> CrossPromoService::GenerateClickLink(
	std::string campaignId, std::optional<DeepLinks::Metadata> metadata, std::int64_t expiresInSeconds) {
	clickLinksByCampaignIdCache.RemoveExpired();
	if (const ClickLink* link = clickLinksByCampaignIdCache.Find(campaignId)) co_return *link;

	const auto created = co_await services.deepLinkApi->CreateCrossPromoClickLink(
		{campaignId, std::move(metadata), expiresInSeconds, CreateDevice()});
	if (!created.IsSuccessful()) co_return Explained("Failed to create cross promo click link: ", created);
	clickLinksByCampaignIdCache.Store(campaignId, created.value());
	co_return created;
}

void CrossPromoService::OnView(const std::optional<ClickLink>& clickLink) {
	if (!clickLink) return logger->LogError("CrossPromo OnView called with null clickLink");
	TrackView(*clickLink).Forget();
}

Task<> CrossPromoService::TrackView(ClickLink clickLink) {
	logger->LogDebug(
		"CrossPromo OnView: Delegating to impression tracker for campaign " + OrUnknown(clickLink.campaignId),
		FieldsOf(clickLink));
	try {
		co_await impressionTracker->TrackImpressionAsync(clickLink);
	} catch (const Cancelled&) {
		logger->LogDebug("CrossPromo OnView was cancelled", FieldsOf(clickLink));
	} catch (const Exception& failure) {
		logger->LogError(
			"CrossPromo OnView failed: " + failure.message(), FieldsOf(clickLink, {{"error", failure.message()}}));
	}
}

void CrossPromoService::OnClick(const std::optional<ClickLink>& clickLink) {
	if (!clickLink) return logger->LogError("CrossPromo OnClick called with null clickLink");
	if (clickLink->shortUrl.empty())
		return logger->LogWarning("CrossPromo OnClick called with empty ShortUrl", FieldsOf(*clickLink));

	analytics.Send(
		AnalyticsEvents::CrossPromoClick, *clickLink, {{"target_tenant_id", OrUnknown(clickLink->targetTenantId)}});
	OpenShortUrl(*clickLink);
}

void CrossPromoService::OpenShortUrl(const ClickLink& clickLink) {
	LogFields fields = FieldsOf(clickLink, {{"short_url", clickLink.shortUrl}});
	logger->LogDebug("CrossPromo OnClick: Opening URL for campaign " + OrUnknown(clickLink.campaignId), fields);
	try {
		services.urlOpener->OpenUrl(WebUrl(clickLink.shortUrl));
	} catch (const Exception& failure) {
		fields["error"] = failure.message();
		logger->LogError("CrossPromo OnClick failed to open URL: " + failure.message(), fields);
	}
}

bool CrossPromoService::IsTargetAppInstalled(const std::optional<ClickLink>& clickLink) const {
	if (!clickLink) {
		logger->LogError("Click link is null");
		return false;
	}
	const std::string& tenantId = clickLink->targetTenantId;
	if (tenantId.empty()) {
		logger->LogError("Invalid target tenant id", {{"click_link", ToJson(*clickLink)}});
		return false;
	}
	return std::ranges::count(installedVelmoraApps, tenantId.substr(0, tenantId.find(':')), &VelmoraApp::projectId) > 0;
}

void CrossPromoService::UpdateInstalledVelmoraApps() {
	services.deviceInfo->FetchInstalledVelmoraApps(
		WhileAlive(this, [this](const std::vector<VelmoraApp>& apps) { installedVelmoraApps = apps; }));
}

Token CrossPromoService::OnCrossPromoInstall(Callback<Installs> handler) {
	if (publishedInstalls.empty()) return installsUpdated.Bind(std::move(handler));
	return installsUpdated.BindAndInvoke(std::move(handler));
}

void CrossPromoService::UpdateInstalls() {
	if (services.trackingTransparency->status() != TrackingTransparencyStatus::Pending) FetchInstalls().Forget();
}

Task<Result<ICrossPromoService::Installs>> CrossPromoService::FetchInstalls() {
	const auto listed = co_await services.deepLinkApi->ListInstalls(CreateDevice());
	if (!listed.IsSuccessful()) co_return Explained("Failed to list installs from deep link: ", listed);
	UpdateInstallsLocalCache(listed.value());
	co_return publishedInstalls;
}

// New installs are added to the known ones. Only an empty list removes them.
void CrossPromoService::UpdateInstallsLocalCache(const Installs& received) {
	if (received.empty()) installEventsMap = {};
	for (const InstallEvent& install : received) {
		if (install.sourceCrossPromoClickLink && !install.id.empty()) installEventsMap.Set(install.id, install);
	}
	publishedInstalls.clear();
	for (const auto& [id, install] : installEventsMap) publishedInstalls.push_back(install);
	services.cacheManager->Save(InstallEventsCacheKey, installEventsMap);
	if (!publishedInstalls.empty()) installsUpdated.Set(publishedInstalls);
}

Task<Result<InstallEvent>> CrossPromoService::SimulateTargetInstallEvent(ClickLink clickLink) {
	const DeepLinks::CreateInstallEventRequest request{
		clickLink.targetTenantId, Guid::New().ToText(), CreateDevice(), SimulatedInstallOf(clickLink.targetTenantId)};

	const auto click = co_await services.networking->SendRequestAsync<JsonValue>(HTTPMethod::Get, clickLink.shortUrl);
	if (click.error) {
		logger->LogDebug("Failed to call the short url of the cross promo campaign: " + click.error->message);
		co_return FailureWith(SimulationFailed + click.error->message);
	}
	const auto install = co_await services.deepLinkApi->CreateInstallEvent(request);
	if (!install.IsSuccessful()) co_return Explained(SimulationFailed, install);
	UpdateInstallsLocalCache({install.value()});
	co_return install;
}

Task<Result<DeepLinks::CrossPromoCampaign>> CrossPromoService::CreateCampaign(
	DeepLinks::CreateCrossPromoCampaignRequest request) {
	try {
		const auto campaign = co_await services.deepLinkApi->CreateCrossPromoCampaign(request);
		if (campaign.IsSuccessful())
			logger->LogDebug("Campaign created successfully: " + campaign.value().id);
		else
			logger->LogError("Failed to create campaign: {0}", {}, {TextOf(campaign.exception())});
		co_return campaign;
	} catch (const Exception&) {
		logger->LogError("Exception creating campaign: {0}", {}, {TextOf(std::current_exception())});
		co_return std::current_exception();
	}
}

void CrossPromoService::ClearCache() {
	UpdateInstallsLocalCache({});
	clickLinksByCampaignIdCache.Clear();
	clickLinksByPopupIdCache->Clear();
}

void CrossPromoService::SetEventSource(std::shared_ptr<ICrossPromoEventSource> eventSource) {
	popups->SetEventSource(std::move(eventSource));
}

void CrossPromoService::SetActionDelegate(std::shared_ptr<ICrossPromoActionDelegate> actionDelegate) {
	popups->SetActionDelegate(std::move(actionDelegate));
}

} // namespace velmora::CrossPromo
