#pragma once

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"
#include "velmora/platform/playtest/upload/IPlaytestAPI.h"

namespace velmora::Playtests {

// The REST client of the playtest service.
class PlaytestAPIRouter : public Owned, public IPlaytestAPI {
public:
	PlaytestAPIRouter(std::shared_ptr<IPlatformLogger> logger, std::shared_ptr<IPlatformNetworkingInternal> networking);

	Task<Response<std::vector<RawActiveExperiment>>> GetConfig(DeviceInformation device) override;
	Task<Response<RawRecording>> GetRecording(MetadataPointer metadata) override;
	Task<Response<RawRecording>> CreateRecording(MetadataPointer metadata, RawRecording recording) override;
	Task<Response<std::monostate>> UpdateRecording(MetadataPointer metadata, RawRecording recording) override;
	Task<Response<std::string>> GetUploadLink(MetadataPointer metadata, std::string fileName) override;

private:
	Completion<PlatformNetworkResponse<JsonValue>> Send(
		HTTPMethod method, const std::string& path, RequestBody body = {}, HttpFields query = {});

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IPlatformNetworkingInternal> networking;
	const std::string baseUrl;
};

} // namespace velmora::Playtests
