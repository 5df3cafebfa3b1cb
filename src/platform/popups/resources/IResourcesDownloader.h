#pragma once

#include "engine/tasks/Task.h"
#include "platform/popups/resources/IResourcesManager.h"

namespace Velmora::Popups {

// Brings the images and the page of one popup into its folder. A host may supply its own (PTConfig::downloaderBuilder).
class IResourcesDownloader {
public:
	virtual ~IResourcesDownloader() = default;

	// Goes on after a failed image, whose reason the callback gets. True when all images are there.
	virtual Task<bool> SaveAllExternalImage(Callback<RemoteImageData, std::string> onError) = 0;
	// The page, with the images' file names in the place of their placeholders. A failure is logged and reported.
	virtual bool SaveHtmlData() = 0;
	virtual Transformation GetTransformation() const = 0;

	// Empty until the page is saved.
	virtual const std::string& htmlPersistentPath() const = 0;
	// Of the image whose key is "background-image"; empty when there is none.
	virtual const std::string& backgroundImagePath() const = 0;
	// The file names of the images that were handled so far.
	virtual const std::vector<std::string>& downloadedImages() const = 0;
};

} // namespace Velmora::Popups
