#pragma once

#include "velmora/platform/popups/resources/PopupFolder.h"

namespace velmora::Popups {

class DownloadPopupsWorker;

// Manages the lists and callbacks of all sources, and the popups that are ready. DownloadPopupsWorker does the
// downloads.
class ResourceManager : public Owned, public IResourcesManager {
public:
	ResourceManager(std::shared_ptr<const PTConfig> config, std::function<std::string()> getCurrentLanguage);

	IEventBinder<OnResourceDownloadedEventArgs>& onResourceDownloaded() override { return downloaded; }
	IEventBinder<OnResourceErrorDownloadEventArgs>& onResourceErrorDownload() override { return failed; }

	void UpdatePopupsToDownload(const PopupListUpdate& update) override;
	void OverridePopupsToDownload(const PopupListUpdate& update) override;
	void RemovePopupsToDownload(const PopupListUpdate& update) override;
	std::optional<std::vector<std::string>> GetPopupListBySource(const std::string& source) const override;
	void RegistryOnDownloadCallback(const DownloadCallbacks& callbacks) override;
	void RegistryOnDownloadErrorCallback(const DownloadCallbacks& callbacks) override;
	void RemoveOnDownloadCallback(const std::string& source) override;
	void RemoveOnDownloadErrorCallback(const std::string& source) override;
	void ResumeDownload() override;
	void PauseDownload() override;
	void Dispose() override;

	bool IsResourcesAvailable(const std::string& popupId) const override;
	bool IsPopupIdOnList(const std::string& popupId) const override;
	bool HasDownloadFailed(const std::string& popupId) const override;
	const PopupDataById& GetPopupData() const override { return ready; }
	std::shared_ptr<IPopupData> GetPopupDataById(const std::string& popupId) const override;
	std::string GetPopupFolderPath(const std::string& popupId) const override;
	std::string GetPopupHtmlPath(const std::string& popupId) const override;
	std::string GetPopupMetadataPath(const std::string& popupId) const override;
	bool TransformPopup(const IPopupData& popupData, const TextMap& additionalTransformation, int order) override;

	// Deletes the entire cache folder on a worker. Popups that are ready can no longer be loaded afterwards.
	void CleanAllCache() const;

private:
	void OnDownloaded(const OnResourceDownloadedEventArgs& report);
	void OnFailed(const OnResourceErrorDownloadEventArgs& report);
	std::vector<std::string> SourcesThatWant(const std::string& popupId) const;
	// If the id is empty, both log the operation's name.
	bool HasId(const std::string& popupId, const char* operation) const;
	std::optional<PopupFolder> FolderOf(const std::string& popupId, const char* operation) const;
	void Note(const std::string& text) const;

	const std::shared_ptr<const PTConfig> config;
	const std::shared_ptr<DownloadPopupsWorker> worker;
	BindableEvent<OnResourceDownloadedEventArgs> downloaded{true};
	BindableEvent<OnResourceErrorDownloadEventArgs> failed{true};
	PopupDataById ready;
	OrderedMap<std::string, Transformation> transformations; // for popups that are ready
	OrderedMap<std::string, std::vector<std::string>> popupIdsBySource;
	OrderedMap<std::string, Callback<OnDownloadPopupEventArgs>> downloadCallbacks;
	OrderedMap<std::string, Callback<OnDownloadPopupErrorEventArgs>> downloadErrorCallbacks;
};

} // namespace velmora::Popups
