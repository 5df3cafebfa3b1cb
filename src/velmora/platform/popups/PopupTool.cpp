#include "velmora/platform/popups/PopupTool.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"
#include "velmora/platform/popups/api/IPopupOffersAPIClient.h"
#include "velmora/platform/popups/display/IWebViewController.h"
#include "velmora/platform/popups/display/OffersManager.h"
#include "velmora/platform/popups/display/ShowPopupErrors.h"
#include "velmora/platform/popups/monitoring/AnalyticsEventNames.h"
#include "velmora/platform/popups/monitoring/AnalyticsEvents.h"
#include "velmora/platform/popups/monitoring/PopupOffersAnalyticsHandler.h"
#include "velmora/platform/popups/resources/ResourceManager.h"

namespace velmora::Popups {

namespace {

constexpr std::int32_t OldestAndroidApiLevel = 21;
constexpr std::int32_t RetryAfterDownloadMilliseconds = 1000;
constexpr char DefaultLanguage[] = "en";
constexpr char UnknownSource[] = "unknown";

std::string SelectedLanguageOf(const PTConfig& config) {
	try {
		return config.getCurrentLanguageId ? config.getCurrentLanguageId() : DefaultLanguage;
	} catch (const std::exception& failure) {
		config.logger->LogError(std::string("Error loading selected language: ") + failure.what());
		AnalyticsEvents::SendEvent(AnalyticsEvents::LanguageRetrieveFailed, *config.threading);
		return DefaultLanguage;
	}
}

std::shared_ptr<const PTConfig> Required(std::shared_ptr<const PTConfig> config) {
	if (!config) throw ArgumentException("[PopupOffers] PTConfig can't be null!");
	return config;
}

} // namespace

PopupTool::PopupTool(std::shared_ptr<const PTConfig> config) : config(Required(config)), logger(config->logger) {
	AnalyticsEvents::SetHandler(config->analyticsHandler);
	if (!IsSupported()) {
		logger->LogWarning("Popup Tool is not supported on this device.");
		Send(AnalyticsEvents::NotSupported, {{"system_version", config->deviceSystemInfo.version}});
		return;
	}
	isNetworkEnabled_ = true;
	if (!CreateRootFolder()) return;
	UpdateLanguage(GetCurrentSelectedLanguageId());
	resourceManager_ = config->resourcesManager;
	if (!resourceManager_)
		resourceManager_ = Make<ResourceManager>(config, [config] { return SelectedLanguageOf(*config); });
	resourceManager_->onResourceDownloaded().Bind(this, &PopupTool::OnResourcesDownloaded);
	CreateScheduler();
	AnalyticsEvents::SetCurrentChosenRenderer(config->webViewController->rendererName());
	LoadOffers();
	Send(AnalyticsEvents::SDKInitialized);
}

bool PopupTool::IsSupported() const {
	const auto& android = config->deviceSystemInfo.android;
	// Desktops are reported as Android phones without an API level.
	return !android || android->apiLevel == 0 || android->apiLevel >= OldestAndroidApiLevel;
}

bool PopupTool::CreateRootFolder() {
	try {
		Files::CreateFolder(config->resourcesFolder);
		return true;
	} catch (const FileException& failure) {
		logger->LogError("Could not create root persistent folder for Popup Tool SDK: " + failure.message());
		Send(AnalyticsEvents::CreateRootDirectoryFailed, {{"exception", failure.message()}});
		return false;
	}
}

void PopupTool::CreateScheduler() {
	std::shared_ptr<IOffersManager> offersManager;
	if (popupGameHandler()) offersManager = Make<OffersManager>(logger, *this);
	scheduler_ = Make<Scheduler>(config, resourceManager_, std::move(offersManager));
	scheduler_->onShowSuccess.Bind(this, [this](const ShowSuccessArgs& shown) {
		showSuccess.Set(shown); // first, since the game's handlers of the next one may throw
		onPopupDelivered.Set(shown.popupId);
	});
	scheduler_->onPopupClicked.Bind(this, [this](const std::string& popupId) { onPopupClicked.Set(popupId); });
}

void PopupTool::Dispose() {
	if (scheduler_) scheduler_->Dispose();
	if (resourceManager_) resourceManager_->Dispose();
	AnalyticsEvents::Reset();
}

void PopupTool::ShowPopup(const std::string& popupId, const std::string& impression) {
	Send(AnalyticsEvents::PopupImpressionRequested, {{"popup_id", popupId}, {"impression", impression}});
	try {
		RequestShow(popupId, impression);
	} catch (const std::exception& failure) {
		Send(AnalyticsEvents::ShowPopupsFailed,
			{{"reason", ShowPopupErrors::ExceptionThrown}, {"popup_id", popupId}, {"exception", failure.what()}});
		logger->LogError(std::current_exception(), "Unexpected error trying to show popup " + popupId);
	}
}

void PopupTool::RequestShow(const std::string& popupId, const std::string& impression) {
	if (!scheduler_) return;
	const std::string languageId = GetCurrentSelectedLanguageId();
	if (languageId == selectedLanguage_) return scheduler_->ShowPopup(popupId, impression);
	scheduler_->EnqueueRequestToShowPopup(popupId, impression);
	UpdateLanguage(languageId);
}

void PopupTool::HidePopup() {
	if (scheduler_) scheduler_->TryHidePopup();
}

void PopupTool::RetryPopups() {
	if (scheduler_) scheduler_->RetryPopups();
}

void PopupTool::UpdatePopupList(const std::vector<std::string>& popupIds) {
	UpdatePopupsToDownload({UnknownSource, popupIds});
}

void PopupTool::UpdatePopupsToDownload(const PopupListUpdate& update) {
	if (resourceManager_) resourceManager_->UpdatePopupsToDownload(update);
}

void PopupTool::OverridePopupsToDownload(const PopupListUpdate& update) {
	if (resourceManager_) resourceManager_->OverridePopupsToDownload(update);
}

void PopupTool::RemovePopupsToDownload(const PopupListUpdate& update) {
	if (resourceManager_) resourceManager_->RemovePopupsToDownload(update);
}

void PopupTool::RegistryOnDownloadCallback(const DownloadCallbacks& callbacks) {
	if (resourceManager_) resourceManager_->RegistryOnDownloadCallback(callbacks);
}

void PopupTool::RegistryOnDownloadErrorCallback(const DownloadCallbacks& callbacks) {
	if (resourceManager_) resourceManager_->RegistryOnDownloadErrorCallback(callbacks);
}

void PopupTool::RemoveOnDownloadCallback(const std::string& source) {
	if (resourceManager_) resourceManager_->RemoveOnDownloadCallback(source);
}

void PopupTool::RemoveOnDownloadErrorCallback(const std::string& source) {
	if (resourceManager_) resourceManager_->RemoveOnDownloadErrorCallback(source);
}

std::optional<std::vector<std::string>> PopupTool::GetPopupListBySource(const std::string& source) const {
	return resourceManager_ ? resourceManager_->GetPopupListBySource(source) : std::nullopt;
}

std::shared_ptr<IPopupData> PopupTool::TryGetPopupData(const std::string& popupId) const {
	return resourceManager_ ? resourceManager_->GetPopupData().ValueOr(popupId, nullptr) : nullptr;
}

void PopupTool::SetNetworkEnabled(bool isEnabled) {
	if (std::exchange(isNetworkEnabled_, isEnabled) == isEnabled) return;
	logger->LogDebug("Set network enabled = {0}", {}, {isEnabled});
	if (!scheduler_) return;
	try {
		scheduler_->SetNetworkEnabled(isEnabled);
		if (!isEnabled) return resourceManager_->PauseDownload();
		resourceManager_->ResumeDownload();
		scheduler_->RetryPopups();
	} catch (const std::exception& failure) {
		logger->LogError(std::string("Error while SetNetworkEnabled: ") + failure.what());
	}
}

void PopupTool::OnResourcesDownloaded(const OnResourceDownloadedEventArgs& report) {
	logger->LogDebug("popup downloaded: " + report.id);
	downloadedPopupData_.push_back(report.data);
	Send(AnalyticsEvents::PopupSuccess, {{"popup_id", report.id}});
	onPopupsDownloaded.Set(cachedPopups());
	config->threading->DispatchAfter(RetryAfterDownloadMilliseconds, WhileAlive(this, [this] { RetryPopups(); }));
	if (report.downloadQueueCount > 0) return;
	Send(AnalyticsEvents::GetPopupsSuccess);
	onReady.Set(cachedPopups());
}

void PopupTool::LoadOffers() {
	config->apiClient->offersHandler().GetOffers(
		DefaultLanguage, [logger = logger](const auto&) { logger->LogInfo("PopupOffers: offers have been loaded."); },
		[logger = logger](const ApiError& error) {
			logger->LogError("PopupOffers: Offers could not be fetched: " + error.errorMessage);
		});
}

void PopupTool::ReloadOffers() {
	const auto report = [this](const char* eventName) {
		config->analyticsHandler->SendEvent(eventName, {{"player_public_id", config->playerId}});
	};
	const auto onSuccess = [this, report](const OnGetOffersSuccessData&) {
		logger->LogDebug("PopupOffers: offers have been reloaded.");
		report(AnalyticsEventNames::OffersPollingFetchSucceededEvent);
	};
	const auto onError = [this, report](const ApiError& error) {
		logger->LogError("PopupOffers: Offers could not be fetched: {0}", {}, {error.errorMessage});
		report(AnalyticsEventNames::OffersPollingFetchFailedEvent);
	};
	// Not from the cache, which would expire long before the next reload.
	config->apiClient->offersHandler().ReloadOffers(
		DefaultLanguage, WhileAlive(this, onSuccess), WhileAlive(this, onError));
}

std::string PopupTool::GetCurrentSelectedLanguageId() const { return SelectedLanguageOf(*config); }

void PopupTool::UpdateLanguage(const std::string& languageId) {
	selectedLanguage_ = languageId;
	AnalyticsEvents::SetCurrentLanguage(languageId);
}

bool PopupTool::IsPopupDownloaded(const std::string& popupId) const {
	return resourceManager_ && resourceManager_->IsResourcesAvailable(popupId);
}

bool PopupTool::popupVisible() const { return scheduler_ && config->webViewController->IsVisible(); }

std::shared_ptr<IPopupGameHandler> PopupTool::popupGameHandler() const {
	return config->popupOffersOptions.popupGameHandler;
}

std::vector<Popup> PopupTool::cachedPopups() const { return config->apiClient->popupHandler().GetCachedPopups(); }
std::vector<Offer> PopupTool::cachedOffers() const { return config->apiClient->offersHandler().GetCachedOffers(); }

std::string PopupTool::GetLocalizedPriceFromSku(const std::string& sku) const {
	return popupGameHandler() ? popupGameHandler()->GetLocalizedPriceFromSku(sku) : "";
}

void PopupTool::Send(const char* eventName, AnalyticsParameters parameters) const {
	AnalyticsEvents::SendEvent(eventName, *config->threading, std::move(parameters));
}

} // namespace velmora::Popups
