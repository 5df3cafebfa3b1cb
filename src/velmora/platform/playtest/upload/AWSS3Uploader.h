#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/playtest/upload/IDataUploader.h"

namespace velmora::Playtests {

// Uploads files to object storage, one at a time, with PUT requests to presigned URLs. A failed file is retried after
// all others. When its attempts are used up, it is left for a later session.
class AWSS3Uploader : public Owned, public IDataUploader {
public:
	static constexpr int MaxAttempts = 4;

	AWSS3Uploader(IPlatformLogger& logger, std::shared_ptr<IPlatformNetworkingInternal> networking)
		: logger(logger.Extend()->WithPrefix("[AWSS3Uploader]")), networking(std::move(networking)) {}

	Task<bool> UploadFilesAsync(std::vector<std::string> paths, MetadataPointer metadata,
		std::shared_ptr<IPlaytestAPI> api, CancellationToken token) override;

private:
	enum class Outcome { Accepted, NoLink, NotFound, Refused, Failed };

	Task<Outcome> Attempt(std::string path, MetadataPointer metadata, std::shared_ptr<IPlaytestAPI> api);
	Task<Outcome> UploadFileAsync(std::string path, std::string url);
	void GiveUp(const std::string& path, Outcome lastOutcome);

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IPlatformNetworkingInternal> networking;
};

} // namespace velmora::Playtests
