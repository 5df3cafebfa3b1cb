#pragma once

#include "platform/popups/IPopupTool.h"
#include "platform/popups/PTConfig.h"
#include "platform/popups/display/Scheduler.h"
#include "platform/popups/resources/IResourcesManager.h"

namespace Velmora::Popups {

// The core of the popup engine: it owns the resource manager, which downloads, and the scheduler, which shows, and
// turns what they report into the service's events. On a device that is too old, or without a cache folder, it has
// neither, and its operations do nothing.
class PopupTool : public Owned, public IPopupTool, public IDisposable {
public:
	explicit PopupTool(std::shared_ptr<const PTConfig> config);

	// With all fetched popups: after each download, and after those that leave the queue empty.
	BindableEvent<std::vector<Popup>> onPopupsDownloaded{true};
	BindableEvent<std::vector<Popup>> onReady{true};
	// These carry the popup's id.
	BindableEvent<std::string> onPopupDelivered{true};
	BindableEvent<std::string> onPopupClicked{true};
	IEventBinder<ShowSuccessArgs>& onShowSuccess() override { return showSuccess; }
	// The scheduler's events; without a scheduler they never fire.
	IEventBinder<PopupShowError>& onPopupShowError() { return scheduler_ ? scheduler_->onPopupShowError : noErrors; }
	IEventBinder<std::string>& onPopupLoadStarted() { return scheduler_ ? scheduler_->onPopupLoadStarted : noIds; }
	IEventBinder<std::string>& onPopupReadyToShow() { return scheduler_ ? scheduler_->onPopupReadyToShow : noIds; }

	void ShowPopup(const std::string& popupId, const std::string& impression) override;
	// The same without monitoring; failures are thrown. After a change of language the request waits for the next
	// retry.
	void RequestShow(const std::string& popupId, const std::string& impression);
	void HidePopup();
	void RetryPopups();
	void SetNetworkEnabled(bool isEnabled);
	void ReloadOffers() override;
	void Dispose() override;

	// Under the source "unknown".
	void UpdatePopupList(const std::vector<std::string>& popupIds) override;
	// Download lists and callbacks by source, as IResourcesManager describes them.
	void UpdatePopupsToDownload(const PopupListUpdate& update);
	void OverridePopupsToDownload(const PopupListUpdate& update);
	void RemovePopupsToDownload(const PopupListUpdate& update);
	std::optional<std::vector<std::string>> GetPopupListBySource(const std::string& source) const;
	void RegistryOnDownloadCallback(const DownloadCallbacks& callbacks);
	void RegistryOnDownloadErrorCallback(const DownloadCallbacks& callbacks);
	void RemoveOnDownloadCallback(const std::string& source);
	void RemoveOnDownloadErrorCallback(const std::string& source);
	// Null until the popup is ready.
	std::shared_ptr<IPopupData> TryGetPopupData(const std::string& popupId) const;
	// In the order in which they became ready.
	const std::vector<std::shared_ptr<IPopupData>>& downloadedPopupData() const { return downloadedPopupData_; }

	std::string GetCurrentSelectedLanguageId() const;
	const std::string& selectedLanguage() const { return selectedLanguage_; }
	void UpdateLanguage(const std::string& languageId);

	bool IsSupported() const;
	bool IsPopupDownloaded(const std::string& popupId) const;
	bool isNetworkEnabled() const { return isNetworkEnabled_; }
	bool hasPendingPopups() const { return scheduler_ && scheduler_->hasPendingPopups(); }
	bool popupVisible() const;
	// Once a popup was downloaded.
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
	BindableEvent<std::string> noIds{true};
	std::vector<std::shared_ptr<IPopupData>> downloadedPopupData_;
	std::string selectedLanguage_;
	bool isNetworkEnabled_ = false;
};

} // namespace Velmora::Popups
