#pragma once

#include "engine/tasks/Completion.h"
#include "platform/core/logging/IPlatformLogger.h"
#include "platform/playtest/cache/ICacheManager.h"
#include "platform/playtest/upload/IDataUploader.h"

namespace Velmora::Playtests {

// Carries one recording to the playtest service: it has the service make a record of it, uploads the files when asked,
// and finishes the record with the recording's outcome. Only finishing waits for the record.
class ExperimentUploader : public Owned {
public:
	// Starts creating the service's record.
	static std::shared_ptr<ExperimentUploader> Create(MetadataPointer metadata,
		std::shared_ptr<IDataUploader> dataUploader, std::shared_ptr<IPlaytestAPI> playtestAPI,
		std::shared_ptr<ICacheManager> cacheManager, IPlatformLogger& logger);

	bool finished() const { return finished_; }
	// True when every file was uploaded; the upload is finished then. Otherwise the rest waits for the next start.
	Task<bool> UploadDataAsync(CancellationToken token = {});
	// Also stops an upload that is under way.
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

} // namespace Velmora::Playtests
