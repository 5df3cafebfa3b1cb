#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/popups/resources/IResourcesManager.h"

namespace velmora::Popups {

// Downloads the images and the page of a popup into its folder. Games may supply their own implementation through
// PTConfig::downloaderBuilder.
class IResourcesDownloader {
public:
	virtual ~IResourcesDownloader() = default;

	// Returns true if all images were saved. If one fails, calls onError and continues with the others.
	virtual Task<bool> SaveAllExternalImage(Callback<RemoteImageData, std::string> onError) = 0;
	// Saves the page, with placeholders replaced by the images' file names. Failures are logged and reported to
	// analytics.
	virtual bool SaveHtmlData() = 0;
	virtual Transformation GetTransformation() const = 0;

	// Empty until the page was saved.
	virtual const std::string& htmlPersistentPath() const = 0;
	// The path of the image with the key "background-image", or an empty text.
	virtual const std::string& backgroundImagePath() const = 0;
	// File names of the images processed so far.
	virtual const std::vector<std::string>& downloadedImages() const = 0;
};

} // namespace velmora::Popups
