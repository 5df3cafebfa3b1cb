#pragma once

#include "platform/popups/resources/IResourcesManager.h"

namespace Velmora::Popups {

class DownloadPopupsWorker;

// The entry to downloaded popups. Callers, each under a source name of its own, say which popups they want on the
// device, and are called back when one of theirs is ready or has failed. A popup that became ready stays so.
class ResourceManager : public Owned, public IResourcesManager, public IDisposable {
public:
	ResourceManager(std::shared_ptr<const PTConfig> config, std::function<std::string()> getCurrentLanguage);

	// Adds to the source's list.
	void UpdatePopupsToDownload(const PopupListUpdate& update);
	// Replaces it.
	void OverridePopupsToDownload(const PopupListUpdate& update);
	// Takes ids off the list; their files stay.
	void RemovePopupsToDownload(const PopupListUpdate& update);
	std::optional<std::vector<std::string>> GetPopupListBySource(const std::string& source) const;

	// A source has one callback of each kind. Each registration takes only its own kind from the record.
	void RegistryOnDownloadCallback(const DownloadCallbacks& callbacks);
	void RegistryOnDownloadErrorCallback(const DownloadCallbacks& callbacks);
	void RemoveOnDownloadCallback(const std::string& source);
	void RemoveOnDownloadErrorCallback(const std::string& source);

	void ResumeDownload();
	void PauseDownload();
	void Dispose() override;

	IEventBinder<OnResourceDownloadedEventArgs>& onResourceDownloaded() override { return downloaded; }
	bool IsResourcesAvailable(const std::string& popupId) const override { return ready.Contains(popupId); }
	bool IsPopupIdOnList(const std::string& popupId) const override;
	std::shared_ptr<IPopupData> GetPopupDataById(const std::string& popupId) const override;
	std::string GetPopupFolderPath(const std::string& popupId) const override;
	std::string GetPopupHtmlPath(const std::string& popupId) const override;
	bool TransformPopup(const IPopupData& popupData, const TextMap& additionalTransformation, int order) override;

private:
	void OnDownloaded(const OnResourceDownloadedEventArgs& report);
	void OnFailed(const OnResourceErrorDownloadEventArgs& report);
	std::vector<std::string> SourcesThatWant(const std::string& popupId) const;
	void Note(const std::string& text) const;

	const std::shared_ptr<const PTConfig> config;
	const std::shared_ptr<DownloadPopupsWorker> worker;
	BindableEvent<OnResourceDownloadedEventArgs> downloaded{true};
	OrderedMap<std::string, OnResourceDownloadedEventArgs> ready;
	OrderedMap<std::string, std::vector<std::string>> popupIdsBySource;
	OrderedMap<std::string, Callback<OnDownloadPopupEventArgs>> downloadCallbacks;
	OrderedMap<std::string, Callback<OnDownloadPopupErrorEventArgs>> downloadErrorCallbacks;
};

} // namespace Velmora::Popups
