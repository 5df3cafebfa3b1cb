#include "velmora/platform/popups/resources/ResourceManager.h"

#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"
#include "velmora/platform/popups/display/IPopupController.h"
#include "velmora/platform/popups/monitoring/AnalyticsEvents.h"
#include "velmora/platform/popups/resources/DownloadPopupsWorker.h"

namespace velmora::Popups {

namespace {

const std::string LogPrefix = "[PopupTool] ResourceManager:";
const std::string NoIds = " - No popup id were received by PopupTool-SDK";

bool IsValid(const PopupListUpdate& update) { return !update.source.empty() && !update.popupIds.empty(); }

} // namespace

ResourceManager::ResourceManager(
	std::shared_ptr<const PTConfig> config, std::function<std::string()> getCurrentLanguage)
	: config(config), worker(Make<DownloadPopupsWorker>(config, std::move(getCurrentLanguage))) {
	worker->onResourceDownloaded.Bind(this, &ResourceManager::OnDownloaded);
	worker->onResourceErrorDownload.Bind(this, &ResourceManager::OnFailed);
}

void ResourceManager::UpdatePopupsToDownload(const PopupListUpdate& update) {
	if (!IsValid(update)) return Note("UpdatePopupList" + NoIds);
	std::vector<std::string>& wanted = popupIdsBySource[update.source];
	for (const std::string& id : update.popupIds) {
		const bool isWanted = std::ranges::count(wanted, id) > 0;
		// A failed download is not retried on its own, only when its list is updated, as each fetch of the rules does.
		if (id.empty() || (isWanted && !worker->HasFailed(id))) continue;
		worker->EnqueuePopupToProcess(id);
		if (!isWanted) wanted.push_back(id);
	}
}

void ResourceManager::OverridePopupsToDownload(const PopupListUpdate& update) {
	if (!IsValid(update)) return Note("OverridePopupsToDownload" + NoIds);
	for (const std::string& id : update.popupIds) worker->EnqueuePopupToProcess(id);
	popupIdsBySource.Set(update.source, update.popupIds);
}

void ResourceManager::RemovePopupsToDownload(const PopupListUpdate& update) {
	if (!IsValid(update)) return config->logger->LogError(LogPrefix + "RemovePopupsToDownload" + NoIds);
	std::vector<std::string>* wanted = popupIdsBySource.Find(update.source);
	if (!wanted) {
		return config->logger->LogError(
			LogPrefix + "RemovePopupsToDownload - Error while Updating popup list: " + update.source + " has no list");
	}
	for (const std::string& id : update.popupIds)
		if (const auto found = std::ranges::find(*wanted, id); found != wanted->end()) wanted->erase(found);
	if (wanted->empty()) popupIdsBySource.Remove(update.source);
}

std::optional<std::vector<std::string>> ResourceManager::GetPopupListBySource(const std::string& source) const {
	if (const auto* wanted = popupIdsBySource.Find(source)) return *wanted;
	Note(source.empty() ? "GetPopupListBySource - cannot get the list because the source is null or empty"
						: "GetPopupListBySource - There is no popup list to source: " + source);
	return {};
}

void ResourceManager::RegistryOnDownloadCallback(const DownloadCallbacks& callbacks) {
	if (callbacks.source.empty()) return Note("RegistryOnDownloadCallback - source cannot be null or empty");
	if (!callbacks.downloadCallback) return Note("RegistryOnDownloadCallback - callback cannot be null or empty");
	downloadCallbacks.Set(callbacks.source, callbacks.downloadCallback);
}

void ResourceManager::RegistryOnDownloadErrorCallback(const DownloadCallbacks& callbacks) {
	if (callbacks.source.empty()) return Note("RegistryOnDownloadErrorCallback - source cannot be null or empty");
	if (!callbacks.downloadErrorCallback)
		return Note("RegistryOnDownloadErrorCallback - error callback cannot be null");
	downloadErrorCallbacks.Set(callbacks.source, callbacks.downloadErrorCallback);
}

void ResourceManager::RemoveOnDownloadCallback(const std::string& source) {
	if (source.empty()) return Note("RemoveOnDownloadCallback - source cannot be null or empty");
	if (!downloadCallbacks.Remove(source)) Note("RemoveOnDownloadCallback - there was not found a download callback");
}

void ResourceManager::RemoveOnDownloadErrorCallback(const std::string& source) {
	if (source.empty()) return Note("RemoveOnDownloadErrorCallback - source cannot be null or empty");
	if (!downloadErrorCallbacks.Remove(source))
		Note("RemoveOnDownloadErrorCallback - there was not found a download callback");
}

void ResourceManager::ResumeDownload() { worker->ResumeDownload(); }
void ResourceManager::PauseDownload() { worker->PauseDownload(); }

void ResourceManager::Dispose() {
	worker->Dispose();
	// Resolves the reference cycle between a popup and its controller.
	for (const auto& [id, data] : ready) {
		if (data->controller()) data->controller()->Dispose();
		data->ResetController();
	}
}

void ResourceManager::CleanAllCache() const {
	if (!config->clearCache) return Note("CleanAllCache - Clean cache disabled by config");
	const auto deleteAll = [root = config->resourcesFolder] {
		if (!Files::FolderExists(root)) return;
		for (const std::string& folder : Files::FoldersIn(root)) PopupFolder::Delete(folder);
		Files::DeleteFolder(root, true);
	};
	config->threading->Dispatch(deleteAll, DispatchOptions{ThreadType::Background});
}

bool ResourceManager::IsResourcesAvailable(const std::string& popupId) const {
	if (!HasId(popupId, "IsResourcesAvailable")) return false;
	if (ready.Contains(popupId)) return true;
	config->logger->LogDebug(LogPrefix + "IsResourcesAvailable - popup Id is not on popup list");
	return false;
}

bool ResourceManager::IsPopupIdOnList(const std::string& popupId) const {
	return HasId(popupId, "IsPopupIdOnList") && (ready.Contains(popupId) || !SourcesThatWant(popupId).empty());
}

bool ResourceManager::HasDownloadFailed(const std::string& popupId) const { return worker->HasFailed(popupId); }

std::shared_ptr<IPopupData> ResourceManager::GetPopupDataById(const std::string& popupId) const {
	if (!HasId(popupId, "GetPopupDataById")) return nullptr;
	if (const auto* data = ready.Find(popupId)) return *data;
	config->logger->LogDebug(LogPrefix + "GetPopupDataById - popup Id: " + popupId + " not found on popup data");
	return nullptr;
}

std::string ResourceManager::GetPopupFolderPath(const std::string& popupId) const {
	const auto folder = FolderOf(popupId, "GetPopupFolderPath");
	return folder ? folder->path() : "";
}

std::string ResourceManager::GetPopupHtmlPath(const std::string& popupId) const {
	const auto folder = FolderOf(popupId, "GetPopupHtmlPath");
	return folder ? folder->htmlPath() : "";
}

std::string ResourceManager::GetPopupMetadataPath(const std::string& popupId) const {
	const auto folder = FolderOf(popupId, "GetPopupMetadataPath");
	return folder ? folder->metadataPath() : "";
}

bool ResourceManager::TransformPopup(const IPopupData& popupData, const TextMap& additionalTransformation, int order) {
	const Transformation* transformation = transformations.Find(popupData.id);
	if (!transformation) return false;
	const PopupFolder folder(config->resourcesFolder, popupData.id);
	try {
		std::string html = Transform(popupData.html, *transformation, order);
		for (const auto& [placeholder, text] : additionalTransformation) html = Replace(html, placeholder, text);
		folder.SavePage(html);
		return true;
	} catch (const Exception& failure) {
		folder.ReportUnsavedPage(failure, PlatformLogLevel::Info, *config);
		return false;
	}
}

void ResourceManager::OnDownloaded(const OnResourceDownloadedEventArgs& report) {
	transformations.Set(report.id, report.transformation);
	ready.Set(report.id, report.data);
	downloaded.Set(report);
	for (const std::string& source : SourcesThatWant(report.id))
		Answer(downloadCallbacks.ValueOr(source, {}), {report.id});
}

void ResourceManager::OnFailed(const OnResourceErrorDownloadEventArgs& report) {
	AnalyticsEvents::SendEvent(AnalyticsEvents::DownloadFailed, *config->threading,
		{{"popup_id", report.id}, {"reason", report.errorMessage}});
	failed.Set(report);
	for (const std::string& source : SourcesThatWant(report.id))
		Answer(downloadErrorCallbacks.ValueOr(source, {}), {report.id, report.errorMessage});
}

std::vector<std::string> ResourceManager::SourcesThatWant(const std::string& popupId) const {
	std::vector<std::string> sources;
	for (const auto& [source, wanted] : popupIdsBySource)
		if (std::ranges::count(wanted, popupId) > 0) sources.push_back(source);
	return sources;
}

bool ResourceManager::HasId(const std::string& popupId, const char* operation) const {
	if (popupId.empty()) config->logger->LogDebug(LogPrefix + operation + " - popup Id is null or empty");
	return !popupId.empty();
}

std::optional<PopupFolder> ResourceManager::FolderOf(const std::string& popupId, const char* operation) const {
	if (!HasId(popupId, operation) || !Files::IsPlainName(popupId)) return std::nullopt;
	return PopupFolder(config->resourcesFolder, popupId);
}

void ResourceManager::Note(const std::string& text) const { config->logger->LogInfo(LogPrefix + text); }

} // namespace velmora::Popups
