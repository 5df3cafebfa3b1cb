#pragma once

#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/popups/PTConfig.h"
#include "velmora/platform/popups/api/IPopupOffersAPIClient.h"
#include "velmora/platform/popups/resources/IResourcesDownloader.h"
#include "velmora/platform/popups/resources/PopupFolder.h"

#include <deque>
#include <set>

namespace velmora::Popups {

class OffersDataSynchronizer;

// Downloads queued popups into the cache, one at a time: fetches the popup's definition, then reuses its cached folder
// or rebuilds it. When the queue is empty, deletes popups that were not requested since the app started. Main thread
// only, except for network transfers.
class DownloadPopupsWorker : public Owned, public IDisposable {
public:
	DownloadPopupsWorker(std::shared_ptr<const PTConfig> config, std::function<std::string()> getCurrentLanguage);

	BindableEvent<OnResourceDownloadedEventArgs> onResourceDownloaded{true};
	BindableEvent<OnResourceErrorDownloadEventArgs> onResourceErrorDownload{true};

	void EnqueuePopupToProcess(const std::string& popupId);
	// Whether the last download failed and the popup was not queued again.
	bool HasFailed(const std::string& popupId) const { return failedPopups.contains(popupId); }
	void ResumeDownload();
	// The current popup is still completed, and queued again in case it fails.
	void PauseDownload();
	void Dispose() override;

private:
	void ScheduleTick();
	void ProcessQueue();
	void FetchPopupFromApi();
	void ReportFetchFailure(const ApiError& error);
	Task<> OnFetchPopups(std::vector<Popup> popups);
	Task<> Process(Popup popup);
	std::shared_ptr<IPopupData> CreateData(const Popup& popup) const;
	Task<> Rebuild(Popup popup, PopupFolder folder);
	std::shared_ptr<IResourcesDownloader> MakeDownloader(
		const std::shared_ptr<IPopupData>& data, const PopupFolder& folder) const;
	Task<bool> DownloadImages(std::shared_ptr<IResourcesDownloader> downloader, std::shared_ptr<IPopupData> data);
	void FinishProcessPopupResources(
		IResourcesDownloader& downloader, const std::shared_ptr<IPopupData>& data, const PopupFolder& folder);
	void MarkComplete(const std::string& popupId, const PopupFolder& folder);
	void FinishProcessing();

	std::shared_ptr<IPopupData> FetchPopupFromCache(const PopupFolder& folder);
	bool IsDownloadNeeded(const Popup& fetched, const IPopupData& cached);
	bool StoreNewSupplies(const IPopupData& fetched, const IPopupData& cached) const;
	Transformation GetTransformation(const IPopupData& cached) const;
	void SavePopupOnCache(const Popup& popup, const PopupFolder& folder);
	void CreateFolder(const std::string& path);
	void CleanCache();
	bool DeleteFolder(const std::string& path);

	void ReportReady(const std::shared_ptr<IPopupData>& data, const Transformation& transformation, std::int32_t delay);
	void ReportError(const std::string& popupId, const std::string& message, std::int32_t delay = 0);
	void After(std::int32_t milliseconds, std::function<void()> step);
	void Note(const std::string& text) const;
	std::int32_t queueCount() const { return static_cast<std::int32_t>(queue.size()); }

	const std::shared_ptr<const PTConfig> config;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::function<std::string()> getCurrentLanguage;
	const std::shared_ptr<OffersDataSynchronizer> offersSync;
	CancellationSource cancellation;
	std::deque<std::string> queue;
	std::set<std::string> readyPopups;
	std::set<std::string> failedPopups;
	std::string processingPopup; // empty: none
	bool isDownloadEnabled = true;
	bool isTickScheduled = false;
};

} // namespace velmora::Popups
