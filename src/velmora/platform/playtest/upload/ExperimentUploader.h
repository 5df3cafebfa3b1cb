#pragma once

#include "velmora/engine/tasks/Completion.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/playtest/cache/ICacheManager.h"
#include "velmora/platform/playtest/upload/IDataUploader.h"

namespace velmora::Playtests {

// Transfers a recording to the playtest service: registers it, uploads its files on request, and reports its result.
// Only reporting the result has to wait for the registration.
class ExperimentUploader : public Owned {
public:
	// Starts registering the recording with the service.
	static std::shared_ptr<ExperimentUploader> Create(MetadataPointer metadata,
		std::shared_ptr<IDataUploader> dataUploader, std::shared_ptr<IPlaytestAPI> playtestAPI,
		std::shared_ptr<ICacheManager> cacheManager, IPlatformLogger& logger);

	bool finished() const { return finished_; }
	// Returns true when all files were uploaded, which also finishes the upload. Otherwise the remaining files are
	// uploaded in a later session.
	Task<bool> UploadDataAsync(CancellationToken token = {});
	// Also cancels a running upload.
	void FinishUpload() { FinishUploadAsync().Forget(); }
	Task<> FinishUploadAsync();

private:
	ExperimentUploader() = default;
	Task<> InitializeRecordingAsync();
	Task<bool> EnsureRecording();
	void LogFailure(std::string_view verb, const ResponseErrorArgs& error);

	MetadataPointer metadata;
	std::shared_ptr<IDataUploader> dataUploader;
	std::shared_ptr<IPlaytestAPI> playtestAPI;
	std::shared_ptr<ICacheManager> cacheManager;
	std::shared_ptr<IPlatformLogger> logger;
	Completion<bool> hasRecording;
	CancellationSource upload;
	bool finished_ = false;
};

} // namespace velmora::Playtests
