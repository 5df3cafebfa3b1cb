#pragma once

#include "velmora/platform/popups/IPopupTool.h"
#include "velmora/platform/popups/PTConfig.h"
#include "velmora/platform/popups/display/Scheduler.h"
#include "velmora/platform/popups/resources/IResourcesManager.h"

namespace velmora::Popups {

// The core of the popup engine. It owns the resource manager, which downloads popups, and the scheduler, which shows
// them, and forwards their events. On unsupported devices, or if the cache folder cannot be created, it has neither of
// them and does nothing.
class PopupTool : public Owned, public IPopupTool, public IDisposable {
public:
	explicit PopupTool(std::shared_ptr<const PTConfig> config);

	// Both are raised with all fetched popups: the first after every download, the second when the queue is empty.
	BindableEvent<std::vector<Popup>> onPopupsDownloaded{true};
	BindableEvent<std::vector<Popup>> onReady{true};
	// The value is the popup's id.
	BindableEvent<std::string> onPopupDelivered{true};
	BindableEvent<std::string> onPopupClicked{true};
	IEventBinder<ShowSuccessArgs>& onShowSuccess() override { return showSuccess; }
	// Forwarded from the scheduler. Without a scheduler they are never raised.
	IEventBinder<PopupShowError>& onPopupShowError() { return scheduler_ ? scheduler_->onPopupShowError : noErrors; }
	IEventBinder<PopupEnd>& onPopupEnded() { return scheduler_ ? scheduler_->onPopupEnded : noEnds; }
	IEventBinder<std::string>& onPopupLoadStarted() { return scheduler_ ? scheduler_->onPopupLoadStarted : noIds; }
	IEventBinder<std::string>& onPopupReadyToShow() { return scheduler_ ? scheduler_->onPopupReadyToShow : noIds; }

	void ShowPopup(const std::string& popupId, const std::string& impression) override;
	// Like ShowPopup, but without analytics, and failures are thrown. After a language change, the request waits for
	// the next retry.
	void RequestShow(const std::string& popupId, const std::string& impression);
	void HidePopup();
	void RetryPopups();
	void SetNetworkEnabled(bool isEnabled);
	void ReloadOffers() override;
	void Dispose() override;

	// Uses the source name "unknown".
	void UpdatePopupList(const std::vector<std::string>& popupIds) override;
	// Download lists and callbacks per source. See IResourcesManager.
	void UpdatePopupsToDownload(const PopupListUpdate& update);
	void OverridePopupsToDownload(const PopupListUpdate& update);
	void RemovePopupsToDownload(const PopupListUpdate& update);
	std::optional<std::vector<std::string>> GetPopupListBySource(const std::string& source) const;
	void RegistryOnDownloadCallback(const DownloadCallbacks& callbacks);
	void RegistryOnDownloadErrorCallback(const DownloadCallbacks& callbacks);
	void RemoveOnDownloadCallback(const std::string& source);
	void RemoveOnDownloadErrorCallback(const std::string& source);
	// Null until the popup is downloaded.
	std::shared_ptr<IPopupData> TryGetPopupData(const std::string& popupId) const;
	// In the order in which their downloads completed.
	const std::vector<std::shared_ptr<IPopupData>>& downloadedPopupData() const { return downloadedPopupData_; }

	std::string GetCurrentSelectedLanguageId() const;
	const std::string& selectedLanguage() const { return selectedLanguage_; }
	void UpdateLanguage(const std::string& languageId);

	bool IsSupported() const;
	bool IsPopupDownloaded(const std::string& popupId) const;
	bool isNetworkEnabled() const { return isNetworkEnabled_; }
	bool hasPendingPopups() const { return scheduler_ && scheduler_->hasPendingPopups(); }
	bool popupVisible() const;
	// Whether at least one popup was downloaded.
	bool initialized() const { return !downloadedPopupData_.empty(); }
	const std::shared_ptr<Scheduler>& scheduler() const { return scheduler_; }
	const std::shared_ptr<IResourcesManager>& resourceManager() const { return resourceManager_; }

	std::shared_ptr<IPopupGameHandler> popupGameHandler() const override;
	std::vector<Popup> cachedPopups() const override;
	std::vector<Offer> cachedOffers() const override;
	std::string GetLocalizedPriceFromSku(const std::string& sku) const override;

private:
	bool CreateRootFolder();
	void CreateScheduler();
	void LoadOffers();
	void OnResourcesDownloaded(const OnResourceDownloadedEventArgs& report);
	void Send(const char* eventName, AnalyticsParameters parameters = {}) const;

	const std::shared_ptr<const PTConfig> config;
	const std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<IResourcesManager> resourceManager_;
	std::shared_ptr<Scheduler> scheduler_;
	BindableEvent<ShowSuccessArgs> showSuccess{true};
	BindableEvent<PopupShowError> noErrors{true};
	BindableEvent<PopupEnd> noEnds{true};
	BindableEvent<std::string> noIds{true};
	std::vector<std::shared_ptr<IPopupData>> downloadedPopupData_;
	std::string selectedLanguage_;
	bool isNetworkEnabled_ = false;
};

} // namespace velmora::Popups
