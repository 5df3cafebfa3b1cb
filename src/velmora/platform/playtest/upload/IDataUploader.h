#pragma once

#include "velmora/platform/playtest/upload/IPlaytestAPI.h"

namespace velmora::Playtests {

// Uploads the files of a recording.
class IDataUploader {
public:
	virtual ~IDataUploader() = default;
	// Returns true when all attempted files were accepted. These are deleted. After a cancellation, no further files
	// are attempted.
	virtual Task<bool> UploadFilesAsync(std::vector<std::string> paths, MetadataPointer metadata,
		std::shared_ptr<IPlaytestAPI> api, CancellationToken token) = 0;
};

} // namespace velmora::Playtests
