/*
 * Downloads popups one at a time and keeps each in its own folder, so that a later run can reuse
 * it. Ids wait in a queue; a delayed tick takes one, fetches the popup and then either accepts the
 * folder on disk or rebuilds it, and the outcome goes out as a downloaded or an error event. While
 * processingPopup is set no tick takes another id, so FinishProcessing has to clear it before the
 * queue can move on. readyPopups holds what this run has delivered: it stops repeated work and
 * tells the cleaning which folders to keep.
 */
#include "platform/popups/resources/DownloadPopupsWorker.h"

#include "base/events/WhileAlive.h"
#include "engine/device/Files.h"
#include "platform/core/Failures.h"
#include "platform/core/logging/IPlatformLogger.h"
#include "platform/core/threading/IPlatformThreading.h"
#include "platform/popuppages/offers/OffersDataSynchronizer.h"
#include "platform/popups/display/PopupExtensions.h"
#include "platform/popups/monitoring/AnalyticsEvents.h"
#include "platform/popups/resources/PopupFile.h"
#include "platform/popups/resources/ResourceDownloader.h"

namespace Velmora::Popups {

namespace {

constexpr std::int32_t TickMilliseconds = 50;
constexpr std::int32_t ReadyDelayMilliseconds = 500;

} // namespace

DownloadPopupsWorker::DownloadPopupsWorker(
	std::shared_ptr<const PTConfig> config, std::function<std::string()> getCurrentLanguage)
	: config(config),
	  logger(config->logger),
	  getCurrentLanguage(std::move(getCurrentLanguage)),
	  offersSync(std::make_shared<OffersDataSynchronizer>(logger)) {
	logger->LogInfo("DownloadPopupsWorker created!");
	// The queue is still empty here, so this enables downloading without scheduling a tick; the
	// first one comes with the first id.
	ResumeDownload();
}

// Duplicates are accepted; ProcessQueue drops an id whose popup is ready by the time its turn
// comes.
void DownloadPopupsWorker::EnqueuePopupToProcess(const std::string& popupId) {
	if (popupId.empty())
		return logger->LogInfo("DownloadPopupsWorker:EnqueuePopupsToDownload popupId is null or empty to enqueue.");
	logger->LogInfo("DownloadPopupsWorker:EnqueuePopupsToDownload - Enqueuing the popup: " + popupId + ".");
	queue.push_back(popupId);
	ScheduleTick();
}

void DownloadPopupsWorker::ResumeDownload() {
	config->apiClient->popupHandler().Resume();
	isDownloadEnabled = true;
	ScheduleTick();
}

void DownloadPopupsWorker::PauseDownload() {
	config->apiClient->popupHandler().Pause();
	isDownloadEnabled = false;
	// The popup in progress goes to the back of the queue, to be tried again after a resume. If
	// its current download still succeeds, the second entry is skipped as ready. With nothing in
	// progress the id is empty and is not queued.
	EnqueuePopupToProcess(processingPopup);
}

void DownloadPopupsWorker::ScheduleTick() {
	// The order of the two tests matters: the flag may be set only when a tick really follows. Set
	// on an empty queue, it would block every later tick. Three ids that arrive within 50 ms share
	// one tick, and the others are reached through FinishProcessing.
	if (queue.empty() || std::exchange(isTickScheduled, true)) return;
	config->threading->DispatchAfter(
		TickMilliseconds, WhileAlive(this, [this] { ProcessQueue(); }), {}, cancellation.token());
}

void DownloadPopupsWorker::ProcessQueue() {
	// Cleared before the early returns below, or a tick that finds downloads disabled would keep
	// ResumeDownload from scheduling the next.
	isTickScheduled = false;
	if (!isDownloadEnabled) return logger->LogInfo("DownloadPopupsWorker:ProcessQueue - Download disabled");
	// No new tick is needed while a popup is in progress, since FinishProcessing schedules one.
	if (queue.empty() || !processingPopup.empty()) return;
	logger->LogInfo("DownloadPopupsWorker:WorkerThread - Start Processing Next Popup in the Download queue");
	const std::string id = queue.front();
	queue.pop_front();
	if (readyPopups.contains(id)) {
		logger->LogInfo("DownloadPopupsWorker:ProcessQueue Popup id: " + id + " already downloaded");
		return ScheduleTick();
	}
	// Set before the request, because both of its callbacks rely on this id.
	processingPopup = id;
	FetchPopupFromApi();
}

void DownloadPopupsWorker::FetchPopupFromApi() {
	const std::string id = processingPopup;
	AnalyticsEvents::SendEvent(AnalyticsEvents::PopupDownloadRequest, *config->threading, {{"list_popup_id", id}});
	logger->LogInfo("DownloadPopupsWorker:FetchPopupFromApi - Request popup to download - popupId: " + id);
	config->apiClient->popupHandler().GetPopupsById({id}, getCurrentLanguage(),
		WhileAlive(this, [this](const OnGetPopupsSuccessData& data) { OnFetchPopups(data.popups).Forget(); }),
		WhileAlive(this, [this](const ApiError& error) { OnFetchFailed(error); }));
}

void DownloadPopupsWorker::OnFetchFailed(const ApiError& error) {
	logger->LogError("Could not fetch popups from Popup Tool API: " + error.errorMessage);
	AnalyticsEvents::SendEvent(AnalyticsEvents::PopupDownloadRequestFailed, *config->threading,
		{{"status_code", ToText(error.statusCode)}, {"error", error.errorMessage},
			{"exception", MessageOfFailure(error.exception)}});
	// Reported before FinishProcessing, which clears the id. A failed popup does not become ready,
	// so it can be enqueued again.
	ReportError(processingPopup, error.errorMessage);
	FinishProcessing();
}

// Takes the list by value: the coroutine may be suspended in Process after the response that held
// the data is gone.
Task<> DownloadPopupsWorker::OnFetchPopups(std::vector<Popup> popups) {
	if (cancellation.isCancelled()) co_return;
	if (popups.empty()) {
		logger->LogError("DownloadPopupsWorker:OnFetchPopups - Popups json data is empty");
		ReportError(processingPopup, "Popups json data is empty");
	}
	for (const Popup& popup : popups) {
		logger->LogInfo("DownloadPopupsWorker:OnFetchPopups - Received popups from Popup Tool API.");
		// Caught for each popup, so that one failure neither stops the rest nor skips
		// FinishProcessing, which would leave the queue stuck.
		try {
			co_await Process(popup);
		} catch (const std::exception& failure) {
			logger->LogError(
				"Error while processing resources of popupId: " + popup.identifier + " Error: " + failure.what());
			ReportError(popup.identifier, failure.what());
		}
	}
	// Cleaning waits for an empty queue and a successful last popup, because it deletes every
	// folder that is not ready yet. Run earlier, it would remove usable folders of popups that are
	// still waiting.
	if (queue.empty() && readyPopups.contains(processingPopup)) CleanCache();
	FinishProcessing();
}

void DownloadPopupsWorker::FinishProcessing() {
	processingPopup.clear();
	ScheduleTick();
}

// The popup is fetched from the service even when its folder is complete, since only the fresh
// data can tell whether the stored copy is outdated.
Task<> DownloadPopupsWorker::Process(Popup popup) {
	const PopupFolder folder(config->resourcesFolder, popup.identifier);
	const auto cached = FetchPopupFromCache(folder);
	if (!cached || IsDownloadNeeded(popup, *cached)) co_return co_await Rebuild(popup, folder);
	logger->LogInfo("DownloadPopupsWorker:ProcessQueue - Popup loaded from cache: " + popup.identifier);
	ReportReady(cached, 0);
}

// Works in a fixed order: old folder away, record, images, page, and the done marker last. If it
// stops anywhere before the marker, FetchPopupFromCache treats the folder as a miss and the popup
// is built again.
Task<> DownloadPopupsWorker::Rebuild(Popup popup, PopupFolder folder) {
	const std::string& id = popup.identifier;
	if (Files::FolderExists(folder.path())) DeleteFolder(folder.path());
	const bool hasRecord = SavePopupOnCache(popup, folder);
	logger->LogInfo("DownloadPopupsWorker:ProcessQueue - Creating popup data object popup: " + id);
	const auto data = CreatePopupDataObject(popup, *config->threading);
	// OnFetchPopups catches this and reports it as the popup's error.
	if (!data) throw InvalidOperationException("Popups of the category " + popup.category + " cannot be shown.");

	const Callback<RemoteImageData, std::string> onImageError = [&](const auto& image, const std::string& reason) {
		AnalyticsEvents::SendEvent(AnalyticsEvents::ImageDownloadFailed, *config->threading,
			{{"image_url", image.imageUrl}, {"image_key", ImageKeyOf(image)}, {"popup_id", id}, {"reason", reason}});
	};
	const auto downloader = Make<ResourceDownloader>(folder, logger, cancellation.token());
	std::string error;
	// The page is written only once the images have been saved; either failure ends the build
	// without a marker.
	if (!co_await downloader->SaveAllExternalImage(data->images, onImageError))
		error = "Error while downloading resources of popup " + id;
	else if (!folder.SavePage(Transform(data->html, TransformationOf(*data), 0), *config))
		error = "Error while saving html file of popupId: " + id;
	if (!error.empty()) {
		logger->LogError(error);
		co_return ReportError(id, error);
	}

	// Without its record the popup serves for this run, and the next one builds it anew.
	if (hasRecord) Files::WriteAllBytes(folder.donePath(), std::string(1, '\0'));
	logger->LogInfo("DownloadPopupsWorker:FinishPopupDownloadProcess - Download process finished: " + id);
	// IsDownloadNeeded looks for this stored data for each product, and without it would reject
	// the finished folder next time.
	for (const ProductData& product : data->offers) offersSync->SaveSharedOfferDataResource(product);
	ReportReady(data, ReadyDelayMilliseconds);
}

// Gives null for whatever cannot be reused: no folder, no marker, an unreadable record or a
// category that cannot be shown. The caller then rebuilds, so a damaged record costs a download
// and is no error.
std::shared_ptr<IPopupData> DownloadPopupsWorker::FetchPopupFromCache(const PopupFolder& folder) {
	const auto miss = [this](const std::string& reason) {
		logger->LogInfo("DownloadPopupsWorker:FetchPopupFromCache - " + reason);
		return nullptr;
	};
	if (!Files::FolderExists(folder.path())) return miss("popup directory does not exists");
	if (!Files::Exists(folder.donePath())) return miss("popup not completed the download process");
	try {
		return CreatePopupDataObject(DeserializePopup(Files::ReadAllBytes(folder.metadataPath())), *config->threading);
	} catch (const std::exception& failure) {
		logger->LogDebug(failure.what());
		return miss("popup metadata not found");
	}
}

// The cached copy is kept only if the page hash and the offer id match and each product has stored
// data. With equal hashes and offer ids but one product of two without stored data, the answer is
// still true.
bool DownloadPopupsWorker::IsDownloadNeeded(const Popup& fetched, const IPopupData& cached) {
	const auto decide = [&](bool isNeeded, const char* why) {
		logger->LogInfo("DownloadPopupsWorker:IsDownloadNeeded - Popup: " + fetched.identifier + why);
		return isNeeded;
	};
	// The empty hashes are handled before the comparison, as two missing hashes would otherwise
	// count as equal.
	if (fetched.hashHtml.empty()) return decide(true, " hash html is null on popup api data result: true");
	if (cached.hashHtml.empty()) return decide(true, " hash html is null on cache result: true");
	if (fetched.hashHtml != cached.hashHtml) return decide(true, " hash html is not equal result: true");
	if (fetched.offerIdentifier != cached.offerId) return decide(true, ": offer ID is not equal result: true");
	for (const PopupProduct& product : fetched.products) {
		const auto stored = offersSync->LoadSharedOfferDataResource(product.id);
		if (!stored || stored->empty()) return decide(true, " data not synced, offer deprecated in synced cache: true");
	}
	return decide(false, " result: false");
}

// A folder that cannot be created ends the build with an exception, as the page and images would
// have no place. A record that cannot be written only gives false.
bool DownloadPopupsWorker::SavePopupOnCache(const Popup& popup, const PopupFolder& folder) {
	logger->LogInfo("DownloadPopupsWorker:SavePopupOnCache - Creating popup folder path:" + folder.path());
	try {
		Files::CreateFolder(folder.path());
	} catch (const FileException&) {
		AnalyticsEvents::SendEvent(AnalyticsEvents::CreateRootDirectoryFailed, *config->threading);
		throw;
	}
	try {
		Files::WriteAllBytes(folder.metadataPath(), SerializePopup(popup));
		return true;
	} catch (const FileException& failure) {
		logger->LogError("DownloadPopupsWorker:SavePopupOnCache - error to save popup id " + popup.identifier +
			" message: " + failure.message());
		return false;
	}
}

// Keeps the folders named after a popup that is ready in this run, so popups left from earlier
// runs go unless they were requested again. The first folder that cannot be deleted ends the
// cleaning.
void DownloadPopupsWorker::CleanCache() {
	const std::string& root = config->resourcesFolder;
	if (!config->clearCache) return logger->LogInfo("DownloadPopupsWorker:ClearCache - Clean cache disabled by config");
	if (!Files::FolderExists(root))
		return logger->LogInfo("DownloadPopupsWorker:ClearCache - Directory: " + root + " does not exists");
	for (const std::string& path : Files::FoldersIn(root))
		if (!readyPopups.contains(Files::NameOf(path)) && !DeleteFolder(path)) return;
}

bool DownloadPopupsWorker::DeleteFolder(const std::string& path) {
	logger->LogInfo("DownloadPopupsWorker:CleanCache - Deleting directory: " + path);
	try {
		// The marker goes first: a kill in the middle must not leave half a folder that counts as complete.
		Files::Delete(Files::Join(path, PopupFolder::DoneFile));
		Files::DeleteFolder(path, true);
		return true;
	} catch (const FileException& failure) {
		logger->LogWarning("Failed to delete cache exception message: " + failure.message());
		return false;
	}
}

// The id counts as ready at once, even when the event is delayed, so a duplicate in the queue is
// skipped meanwhile. The queue count is also taken now: a report delayed by 500 ms carries the
// count from before the wait.
void DownloadPopupsWorker::ReportReady(const std::shared_ptr<IPopupData>& data, std::int32_t delay) {
	readyPopups.insert(data->id);
	const OnResourceDownloadedEventArgs report{data->id, data, TransformationOf(*data), queueCount()};
	if (delay == 0) return onResourceDownloaded.Set(report);
	config->threading->DispatchAfter(
		delay, WhileAlive(this, [this, report] { onResourceDownloaded.Set(report); }), {}, cancellation.token());
}

// Silent after cancellation, when a download that was cut short is no failure to report.
void DownloadPopupsWorker::ReportError(const std::string& popupId, const std::string& message) {
	if (!cancellation.isCancelled()) onResourceErrorDownload.Set({popupId, message, queueCount()});
}

} // namespace Velmora::Popups
