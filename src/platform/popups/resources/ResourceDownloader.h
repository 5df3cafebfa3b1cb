#pragma once

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "platform/popups/resources/PopupFolder.h"

namespace Velmora::Popups {

// Brings the images of one popup into its folder, one after the other.
class ResourceDownloader : public Owned {
public:
	ResourceDownloader(PopupFolder folder, std::shared_ptr<IPlatformLogger> logger, CancellationToken token)
		: folder(std::move(folder)), logger(std::move(logger)), token(std::move(token)) {}

	// Goes on after a failed image, whose reason the callback gets. True when all images are there.
	Task<bool> SaveAllExternalImage(
		std::vector<RemoteImageData> images, Callback<RemoteImageData, std::string> onError);

private:
	Task<> SaveExternalImage(RemoteImageData image);
	void SaveBytes(const std::string& path, std::string_view bytes);

	const PopupFolder folder;
	const std::shared_ptr<IPlatformLogger> logger;
	const CancellationToken token;
};

} // namespace Velmora::Popups
