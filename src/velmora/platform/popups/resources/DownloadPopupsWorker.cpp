#include "velmora/platform/popups/resources/DownloadPopupsWorker.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"
#include "velmora/platform/popups/display/PopupExtensions.h"
#include "velmora/platform/popups/monitoring/AnalyticsEvents.h"
#include "velmora/platform/popups/offers/OffersDataSynchronizer.h"
#include "velmora/platform/popups/resources/PopupFile.h"
#include "velmora/platform/popups/resources/ResourceDownloader.h"

namespace velmora::Popups {

namespace {

constexpr std::int32_t TickMilliseconds = 50;
// The delay between saving the page and reporting the result.
constexpr std::int32_t ReportDelayMilliseconds = 500;

} // namespace

DownloadPopupsWorker::DownloadPopupsWorker(
	std::shared_ptr<const PTConfig> config, std::function<std::string()> getCurrentLanguage)
	: config(config),
	  logger(config->logger),
	  getCurrentLanguage(std::move(getCurrentLanguage)),
	  offersSync(std::make_shared<OffersDataSynchronizer>(logger)) {
	logger->LogInfo("DownloadPopupsWorker created!");
	ResumeDownload();
	logger->LogInfo("Worker Thread Created for Downloading Popups");
	Note("WorkerThread - Process started");
}

void DownloadPopupsWorker::Dispose() {
	if (cancellation.isCancelled()) return;
	cancellation.Cancel();
	Note("WorkerThread - WorkerProcess cancelled!");
}

// The queue

void DownloadPopupsWorker::EnqueuePopupToProcess(const std::string& popupId) {
	if (popupId.empty()) return Note("EnqueuePopupsToDownload popupId is null or empty to enqueue.");
	Note("EnqueuePopupsToDownload - Enqueuing the popup: " + popupId + ".");
	queue.push_back(popupId);
	failedPopups.erase(popupId);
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
	EnqueuePopupToProcess(processingPopup);
}

void DownloadPopupsWorker::ScheduleTick() {
	if (queue.empty() || std::exchange(isTickScheduled, true)) return;
	After(TickMilliseconds, [this] {
		isTickScheduled = false;
		try {
			ProcessQueue();
		} catch (const std::exception& failure) {
			logger->LogError(
				std::string("DownloadPopupsWorker:WorkerThread - Error on worker thread: ") + failure.what());
			FinishProcessing();
		}
	});
}

void DownloadPopupsWorker::ProcessQueue() {
	if (!isDownloadEnabled) return Note("ProcessQueue - Download disabled");
	if (queue.empty() || !processingPopup.empty()) return;
	Note("WorkerThread - Start Processing Next Popup in the Download queue");
	const std::string id = queue.front();
	queue.pop_front();
	if (readyPopups.contains(id)) {
		Note("ProcessQueue Popup id: " + id + " already downloaded");
		return ScheduleTick();
	}
	processingPopup = id;
	// The client refuses to fetch a definition twice, so one whose download failed later is taken from its cache.
	std::vector<Popup> known = config->apiClient->popupHandler().GetCachedPopups();
	std::erase_if(known, [&id](const Popup& popup) { return popup.identifier != id; });
	if (known.empty())
		FetchPopupFromApi();
	else
		OnFetchPopups(std::move(known)).Forget();
	Note("WorkerThread - Process popup from download queue finished");
}

void DownloadPopupsWorker::FinishProcessing() {
	processingPopup.clear();
	ScheduleTick();
}

// Fetching a definition

void DownloadPopupsWorker::FetchPopupFromApi() {
	const std::string id = processingPopup;
	AnalyticsEvents::SendEvent(AnalyticsEvents::PopupDownloadRequest, *config->threading, {{"list_popup_id", id}});
	Note("FetchPopupFromApi - Request popup to download - popupId: " + id);
	const auto onError = [this](const ApiError& error) {
		ReportFetchFailure(error);
		FinishProcessing();
	};
	config->apiClient->popupHandler().GetPopupsById({id}, getCurrentLanguage(),
		WhileAlive(this, [this](const OnGetPopupsSuccessData& data) { OnFetchPopups(data.popups).Forget(); }),
		WhileAlive(this, onError));
}

void DownloadPopupsWorker::ReportFetchFailure(const ApiError& error) {
	logger->LogError("Could not fetch popups from Popup Tool API: " + error.errorMessage);
	AnalyticsEvents::SendEvent(AnalyticsEvents::PopupDownloadRequestFailed, *config->threading,
		{{"status_code", ToText(error.statusCode)}, {"error", error.errorMessage},
			{"exception", MessageOfFailure(error.exception)}});
	ReportError(processingPopup, error.errorMessage);
}

Task<> DownloadPopupsWorker::OnFetchPopups(std::vector<Popup> popups) {
	if (cancellation.isCancelled()) co_return;
	if (popups.empty()) {
		logger->LogError("DownloadPopupsWorker:OnFetchPopups - Popups json data is empty");
		ReportError(processingPopup, "Popups json data is empty");
	}
	try {
		for (const Popup& popup : popups) {
			Note("OnFetchPopups - Received popups from Popup Tool API.");
			co_await Process(popup);
		}
		if (queue.empty() && readyPopups.contains(processingPopup)) CleanCache();
	} catch (const std::exception& failure) {
		// The response is unusable, because of an id that is no valid file name or an unsupported category.
		ReportFetchFailure(ApiError::OfUnusableResponse(failure, OnGetPopupsSuccessData{popups}.ToText()));
	}
	FinishProcessing();
}

Task<> DownloadPopupsWorker::Process(Popup popup) {
	const PopupFolder folder(config->resourcesFolder, popup.identifier);
	const auto cached = FetchPopupFromCache(folder);
	if (!cached || IsDownloadNeeded(popup, *cached)) co_return co_await Rebuild(popup, folder);
	Note("ProcessQueue - Popup loaded from cache: " + popup.identifier);
	// The folder has the page with its images. The dates and the products may have changed since.
	popup.images = cached->ToPopupEntity().images;
	const auto data = CreateData(popup);
	if (StoreNewSupplies(*data, *cached)) SavePopupOnCache(popup, folder);
	ReportReady(data, GetTransformation(*cached), 0);
}

std::shared_ptr<IPopupData> DownloadPopupsWorker::CreateData(const Popup& popup) const {
	auto data = CreatePopupDataObject(popup, *config->threading);
	if (!data) throw InvalidOperationException("Popups of the category " + popup.category + " cannot be shown.");
	return data;
}

// Reusing a folder

std::shared_ptr<IPopupData> DownloadPopupsWorker::FetchPopupFromCache(const PopupFolder& folder) {
	const auto miss = [this](const std::string& reason) {
		Note("FetchPopupFromCache - " + reason);
		return nullptr;
	};
	try {
		if (!Files::FolderExists(folder.path())) return miss("popup directory does not exists");
		if (!Files::Exists(folder.donePath())) return miss("popup not completed the download process");
		Note("FetchPopupFromCache - Search Popup metadata in cache fileName:" + folder.metadataPath());
		const Popup stored = DeserializePopup(Files::ReadAllBytes(folder.metadataPath()));
		Note("FetchPopupFromCache - Popup metadata loaded from cache fileName:" + folder.metadataPath());
		return CreatePopupDataObject(stored, *config->threading);
	} catch (const std::exception& failure) {
		logger->LogDebug(failure.what());
		return miss("popup metadata not found");
	}
}

bool DownloadPopupsWorker::IsDownloadNeeded(const Popup& fetched, const IPopupData& cached) {
	const auto decide = [&](bool isNeeded, const char* why) {
		Note("IsDownloadNeeded - Popup: " + fetched.identifier + why);
		return isNeeded;
	};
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

// The device may have counted supplies down, so they stay until the service changes them. A product that is new to the
// page also keeps its stored supply. Returns whether the supplies in the stored definition are outdated.
bool DownloadPopupsWorker::StoreNewSupplies(const IPopupData& fetched, const IPopupData& cached) const {
	bool isOutdated = false;
	for (const ProductData& product : fetched.offers) {
		const auto known = std::ranges::find(cached.offers, product.id, &ProductData::id);
		const bool isKnown = known != cached.offers.end();
		if (isKnown && known->supply == product.supply) continue;
		if (isKnown) offersSync->SaveSharedOfferDataResource(product);
		isOutdated = true;
	}
	return isOutdated;
}

Transformation DownloadPopupsWorker::GetTransformation(const IPopupData& cached) const {
	Note(cached.images.empty() ? "GetTransformation - Popup data images is null or empty"
							   : "GetTransformation - Generating transformation popup: " + cached.id);
	return TransformationOf(cached);
}

// Building a folder

Task<> DownloadPopupsWorker::Rebuild(Popup popup, PopupFolder folder) {
	const std::string& id = popup.identifier;
	if (Files::FolderExists(folder.path())) DeleteFolder(folder.path());
	SavePopupOnCache(popup, folder);
	Note("ProcessQueue - Creating popup data object popup: " + id);
	const auto data = CreateData(popup);
	try {
		const auto downloader = MakeDownloader(data, folder);
		if (co_await DownloadImages(downloader, data)) FinishProcessPopupResources(*downloader, data, folder);
	} catch (const std::exception& failure) {
		logger->LogError(
			"DownloadPopupsWorker:StartProcessPopupResources Error while processing resources of popupId: " + id +
			" Error: " + failure.what());
		ReportError(id, failure.what());
	}
}

void DownloadPopupsWorker::SavePopupOnCache(const Popup& popup, const PopupFolder& folder) {
	Note("SavePopupOnCache - Creating popup folder path:" + folder.path());
	CreateFolder(folder.path());
	Note("SavePopupOnCache - Creating popup metadata file:" + folder.metadataPath());
	try {
		Files::WriteAllBytes(folder.metadataPath(), SerializePopup(popup));
		Note("SavePopupOnCache - Popup metadata file:" + folder.metadataPath() + " saved with success");
	} catch (const FileException& failure) {
		logger->LogError("DownloadPopupsWorker:SavePopupOnCache - error to save popup id " + popup.identifier +
			" message: " + failure.message());
	}
}

void DownloadPopupsWorker::CreateFolder(const std::string& path) {
	try {
		if (Files::FolderExists(path)) return;
		Note("CreateFolders - Creating directory: " + path);
		Files::CreateFolder(path);
	} catch (const FileException& failure) {
		AnalyticsEvents::SendEvent(AnalyticsEvents::CreateRootDirectoryFailed, *config->threading);
		logger->LogError("Failed to create the necessary directory in the persistent data folder. The permission to "
						 "write to the device storage may be missing. Exception: " +
			failure.message());
	}
}

std::shared_ptr<IResourcesDownloader> DownloadPopupsWorker::MakeDownloader(
	const std::shared_ptr<IPopupData>& data, const PopupFolder& folder) const {
	if (config->downloaderBuilder) return config->downloaderBuilder(data, folder.path());
	return Make<ResourceDownloader>(config, data, cancellation.token());
}

// If an image is missing, the popup fails. Otherwise it would be marked as complete and never loaded again.
Task<bool> DownloadPopupsWorker::DownloadImages(
	std::shared_ptr<IResourcesDownloader> downloader, std::shared_ptr<IPopupData> data) {
	const std::string& id = data->id;
	if (data->images.empty()) {
		Note("StartProcessPopupResources There are no images to download on popup id: " + id);
		co_return true;
	}
	const std::string error = "Error while downloading resources of popup " + id;
	const Callback<RemoteImageData, std::string> onError = [&](const auto& image, const std::string& reason) {
		logger->LogError(error);
		AnalyticsEvents::SendEvent(AnalyticsEvents::ImageDownloadFailed, *config->threading,
			{{"image_url", image.imageUrl}, {"image_key", ImageKeyOf(image)}, {"popup_id", id}, {"reason", reason}});
	};
	const bool isComplete = co_await downloader->SaveAllExternalImage(onError);
	if (isComplete)
		Note("StartProcessPopupResources - Images downloaded from popup id: " + id);
	else
		ReportError(id, error);
	co_return isComplete;
}

void DownloadPopupsWorker::FinishProcessPopupResources(
	IResourcesDownloader& downloader, const std::shared_ptr<IPopupData>& data, const PopupFolder& folder) {
	const std::string& id = data->id;
	try {
		if (!downloader.SaveHtmlData()) {
			const std::string error = "Error while saving html file of popupId: " + id;
			logger->LogError(error);
			return ReportError(id, error, ReportDelayMilliseconds);
		}
		Note("FinishProcessPopupResources - Html data saved with success popupId:" + id);
		// Stored before the completion marker, so that a complete folder never coexists with outdated supplies.
		for (const ProductData& product : data->offers) offersSync->SaveSharedOfferDataResource(product);
		MarkComplete(id, folder);
		ReportReady(data, downloader.GetTransformation(), ReportDelayMilliseconds);
	} catch (const std::exception& failure) {
		logger->LogError("Error while processing resources of popupId: " + id + " Error: " + failure.what());
		ReportError(id, failure.what());
	}
}

// If the metadata file is missing, the popup can be used in this session, and is rebuilt in the next one.
void DownloadPopupsWorker::MarkComplete(const std::string& popupId, const PopupFolder& folder) {
	Note("FinishPopupDownloadProcess - Check if metadata are saved on:" + folder.metadataPath());
	if (Files::Exists(folder.metadataPath())) {
		Note("FinishPopupDownloadProcess - Saving done file: " + popupId);
		Files::WriteAllBytes(folder.donePath(), std::string(1, '\0'));
	}
	Note("FinishPopupDownloadProcess - Download process finished: " + popupId);
}

// Cleaning up

void DownloadPopupsWorker::CleanCache() {
	const std::string& root = config->resourcesFolder;
	if (!config->clearCache) return Note("ClearCache - Clean cache disabled by config");
	if (!Files::FolderExists(root)) return Note("ClearCache - Directory: " + root + " does not exists");
	Note("CleanCache - Search to directories to remove");
	std::vector<std::string> unwanted = Files::FoldersIn(root);
	std::erase_if(unwanted, [this](const std::string& path) { return readyPopups.contains(Files::NameOf(path)); });
	for (const std::string& path : unwanted)
		Note("GetPopupDirectoriesRemove - Directory: " + path + " will be removed");
	Note(Format("CleanCache - Directories found to be deleted: {0}", unwanted.size()));
	for (const std::string& path : unwanted)
		if (!DeleteFolder(path)) return;
}

bool DownloadPopupsWorker::DeleteFolder(const std::string& path) {
	Note("CleanCache - Deleting directory: " + path);
	try {
		PopupFolder::Delete(path);
		return true;
	} catch (const FileException& failure) {
		logger->LogWarning("Failed to delete cache exception message: " + failure.message());
		return false;
	}
}

// Reports

void DownloadPopupsWorker::ReportReady(
	const std::shared_ptr<IPopupData>& data, const Transformation& transformation, std::int32_t delay) {
	readyPopups.insert(data->id);
	failedPopups.erase(data->id);
	const OnResourceDownloadedEventArgs report{data->id, data, transformation, queueCount()};
	After(delay, [this, report] { onResourceDownloaded.Set(report); });
}

void DownloadPopupsWorker::ReportError(const std::string& popupId, const std::string& message, std::int32_t delay) {
	// After a pause, the interrupted popup waits for another attempt.
	if (std::ranges::count(queue, popupId) == 0) failedPopups.insert(popupId);
	const OnResourceErrorDownloadEventArgs report{popupId, message, queueCount()};
	After(delay, [this, report] { onResourceErrorDownload.Set(report); });
}

// Without a delay, runs the step immediately. Does nothing after Dispose.
void DownloadPopupsWorker::After(std::int32_t milliseconds, std::function<void()> step) {
	if (cancellation.isCancelled()) return;
	if (milliseconds == 0) return step();
	config->threading->DispatchAfter(milliseconds, WhileAlive(this, std::move(step)), {}, cancellation.token());
}

void DownloadPopupsWorker::Note(const std::string& text) const { logger->LogInfo("DownloadPopupsWorker:" + text); }

} // namespace velmora::Popups
