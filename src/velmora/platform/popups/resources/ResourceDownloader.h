#pragma once

#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/platform/popups/PTConfig.h"
#include "velmora/platform/popups/resources/IResourcesDownloader.h"
#include "velmora/platform/popups/resources/PopupFolder.h"

namespace velmora::Popups {

// Downloads a popup's images over HTTP, one after the other.
class ResourceDownloader : public Owned, public IResourcesDownloader {
public:
	ResourceDownloader(
		std::shared_ptr<const PTConfig> config, std::shared_ptr<const IPopupData> popupData, CancellationToken token);

	Task<bool> SaveAllExternalImage(Callback<RemoteImageData, std::string> onError) override;
	bool SaveHtmlData() override;
	Transformation GetTransformation() const override { return TransformationOf(*popupData); }

	const std::string& htmlPersistentPath() const override { return htmlPersistentPath_; }
	const std::string& backgroundImagePath() const override { return backgroundImagePath_; }
	const std::vector<std::string>& downloadedImages() const override { return downloadedImages_; }

private:
	Task<> SaveExternalImage(RemoteImageData image);
	Task<> DownloadImage(std::string url, std::string savePath);
	void SaveBytes(const std::string& path, std::string_view bytes);

	const std::shared_ptr<const PTConfig> config;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<const IPopupData> popupData;
	const PopupFolder folder;
	const CancellationToken token;
	std::string htmlPersistentPath_;
	std::string backgroundImagePath_;
	std::vector<std::string> downloadedImages_;
};

} // namespace velmora::Popups
