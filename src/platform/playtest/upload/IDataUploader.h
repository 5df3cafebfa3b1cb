#pragma once

#include "platform/playtest/upload/IPlaytestAPI.h"

namespace Velmora::Playtests {

// Sends the files of a recording to where the playtest service wants them.
class IDataUploader {
public:
	virtual ~IDataUploader() = default;
	// True when every file that was tried was accepted. Accepted files are deleted. Once the token is cancelled, no
	// further file is tried.
	virtual Task<bool> UploadFilesAsync(std::vector<std::string> paths, MetadataPointer metadata,
		std::shared_ptr<IPlaytestAPI> api, CancellationToken token) = 0;
};

} // namespace Velmora::Playtests
