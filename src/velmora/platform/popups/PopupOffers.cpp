#include "velmora/platform/popups/PopupOffers.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/device/Folders.h"
#include "velmora/platform/builder/VelmoraPlatform.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"
#include "velmora/platform/device/IPlatformDeviceInfo.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/device/InstallInfo.h"
#include "velmora/platform/popuppages/view/NativeViewController.h"
#include "velmora/platform/popups/PopupOffersSettings.h"
#include "velmora/platform/popups/PopupTool.h"
#include "velmora/platform/popups/api/APIClient.h"
#include "velmora/platform/popups/display/ShowPopupErrors.h"
#include "velmora/platform/popups/monitoring/AnalyticsEvents.h"
#include "velmora/platform/popups/offers/OffersTool.h"
#include "velmora/platform/popups/rules/RemoteActions.h"
#include "velmora/platform/popups/rules/criteria/CriteriaFieldFetcherDelegator.h"

namespace velmora::Popups {

namespace {

constexpr std::int32_t RetryPopupRenderingTimeSeconds = 3;
// For developers of the SDK: use the staging services, and send debug events of the remote actions.
constexpr bool IsInternalTestingEnabled = false;
constexpr bool EnableDebugMode = false;

const PopupOffersSettings::Urls& UrlsOf(const PopupOffersSettings& settings) {
	return settings.Select(IsInternalTestingEnabled);
}

ServiceEndpoint EndpointAt(const std::string& url, const PTConfig& config) {
	return {url, config.liveOpsOptions.gameId, config.playerId, config.networking, config.logger};
}

} // namespace

PopupOffers::PopupOffers(const VelmoraPlatform& platform, const LiveOpsOptions& liveOpsOptions,
	const PopupOffersOptions& options, const std::shared_ptr<IPlatformLogger>& logger)
	: identification(platform.identification) {
	config->popupOffersOptions = options;
	config->liveOpsOptions = liveOpsOptions;
	config->logger = logger->WithPrefix("[PopupOffers]");
	config->analyticsHandler = std::make_shared<PopupOffersAnalyticsHandler>(platform.analytics);
	config->analyticsHandler->SendStartInitEvent();

	const auto settings = PlatformSettings::Current().Section<PopupOffersSettings>("PopupOffers");
	Configure(platform, settings);
	CreateView();
	popupTool_ = Make<PopupTool>(config);
	StartOffers(settings);
	StartRemoteActions(platform, settings);

	config->analyticsHandler->SendFinishInitEvent({});
	isInitialized_ = true;
	RetryPopupRendering();
}

void PopupOffers::Configure(const VelmoraPlatform& platform, const PopupOffersSettings& settings) {
	config->playerId = identification->player()->accountId();
	config->getCurrentLanguageId = [language = platform.deviceInfo->region().languageCode] { return language; };
	config->deviceSystemInfo = platform.deviceInfo->system();
	config->threading = platform.threading;
	config->networking = platform.networkClient;
	config->apiClient = std::make_shared<APIClient>(EndpointAt(UrlsOf(settings).popupApiUrl, *config),
		EndpointAt(UrlsOf(settings).offersApiUrl, *config), settings.offersManagerApiToken);
}

void PopupOffers::CreateView() {
	const PopupOffersOptions& options = config->popupOffersOptions;
	config->webViewController = viewController_ = Make<NativeViewController>(config->logger,
		NativeViewController::Options{
			.fonts = options.popupFonts, .customRenderers = options.popupCustomObjectRenderers});
}

void PopupOffers::StartOffers(const PopupOffersSettings& settings) {
	const auto client = Make<OffersClient>(
		EndpointAt(UrlsOf(settings).offersApiUrl, *config), settings.offersManagerApiToken);
	offersTool_ = std::make_shared<OffersTool>(*config, client, popupTool_);
	offersTool_->Initialize();
}

void PopupOffers::StartRemoteActions(const VelmoraPlatform& platform, const PopupOffersSettings& settings) {
	const RemoteActionsOptions options{
		.url = UrlsOf(settings).remoteActionsApiUrl,
		.tenantId = identification->tenantId(),
		.bundleId = identification->bundleId(),
		.counterFolder = Folders::Current().persistent,
		.customFieldFetcher = std::make_shared<CriteriaFieldFetcherDelegator>(config->analyticsHandler),
		.enableDebugMode = EnableDebugMode,
	};
	remoteActions = Make<RemoteActions>(config, options, popupTool_, *platform.applicationEvents);
	remoteActions->EnableApiRequests();
}

void PopupOffers::Dispose() {
	if (std::exchange(isDisposed, true)) return;
	remoteActions->Dispose();
	popupTool_->Dispose();
}

void PopupOffers::RetryPopupRendering() {
	if (isDisposed) return;
	popupTool_->RetryPopups();
	config->threading->DispatchAfter(
		RetryPopupRenderingTimeSeconds * 1000, WhileAlive(this, [this] { RetryPopupRendering(); }));
}

// Both always succeed, since the caches exist from the start.
void PopupOffers::GetCache(Callback<PopupsById> success, Callback<PlatformError>) {
	PopupsById popups;
	for (const Popup& popup : popupTool_->cachedPopups()) popups.Set(popup.identifier, popup);
	Answer(success, popups);
}

void PopupOffers::GetCache(Callback<OffersById> success, Callback<PlatformError>) {
	OffersById offers;
	for (const Offer& offer : offersTool_->cachedOffers()) offers.Set(offer.id, offer);
	Answer(success, offers);
}

void PopupOffers::TryShowingPopupById(const std::string& popupId, ShowCallback result) {
	if (popupId.empty()) return Answer(result, PlatformError{404, "Popup ID cannot be null or empty"});
	const std::vector<Popup> popups = popupTool_->cachedPopups();
	const auto found = std::ranges::find(popups, popupId, &Popup::identifier);
	if (found == popups.end())
		return Answer(result, PlatformError{404, "Popup with ID '" + popupId + "' not found in cache"});
	TryShowingPopup(*found, std::move(result));
}

bool PopupOffers::IsPopupDownloaded(const std::string& popupId) const { return popupTool_->IsPopupDownloaded(popupId); }

void PopupOffers::TryShowingPopup(const Popup& popup, ShowCallback result) {
	try {
		RequestShow(popup);
	} catch (const std::exception& failure) {
		config->analyticsHandler->SendEvent(AnalyticsEvents::ShowPopupsFailed,
			{{"reason", ShowPopupErrors::ExceptionThrown}, {"popup_id", popup.identifier},
				{"exception", failure.what()}});
		config->logger->LogError(std::current_exception(), "Unexpected error trying to show popup " + popup.identifier);
		return Answer(result, PlatformError{500, failure.what()});
	}
	Answer(result, std::nullopt);
}

void PopupOffers::RequestShow(const Popup& popup) {
	const auto firstPlayer = identification->firstInstall().player;
	const std::string impression = firstPlayer ? firstPlayer->accountId() : "";
	AnalyticsParameters parameters{
		{"popup_id", popup.identifier}, {"popup_category", popup.category}, {"impression", impression}};
	config->analyticsHandler->SendEvent(AnalyticsEvents::PopupImpressionRequested, parameters);

	const std::string language = popupTool_->GetCurrentSelectedLanguageId();
	const bool isSameLanguage = language == popupTool_->selectedLanguage();
	if (!isSameLanguage) parameters.Set("language", language);
	config->analyticsHandler->SendEvent(
		isSameLanguage ? AnalyticsEvents::ShowPopupRequestAccepted : AnalyticsEvents::ShowPopupRequestLanguageChanged,
		parameters);
	popupTool_->RequestShow(popup.identifier, impression);
}

IEventBinder<std::vector<Popup>>& PopupOffers::onPopupsDownloaded() { return popupTool_->onReady; }
IEventBinder<std::vector<Popup>>& PopupOffers::onPopupDownloaded() { return popupTool_->onPopupsDownloaded; }
IEventBinder<PopupEnd>& PopupOffers::onPopupEnded() { return popupTool_->onPopupEnded(); }
IEventBinder<std::string>& PopupOffers::onPopupDelivered() { return popupTool_->onPopupDelivered; }
IEventBinder<std::string>& PopupOffers::onPopupClicked() { return popupTool_->onPopupClicked; }

} // namespace velmora::Popups
