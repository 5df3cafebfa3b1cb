#include "velmora/platform/playtest/upload/ExperimentUploader.h"

#include "velmora/base/Exception.h"

namespace velmora::Playtests {

static constexpr int ConflictStatus = 409;

std::shared_ptr<ExperimentUploader> ExperimentUploader::Create(MetadataPointer metadata,
	std::shared_ptr<IDataUploader> dataUploader, std::shared_ptr<IPlaytestAPI> playtestAPI,
	std::shared_ptr<ICacheManager> cacheManager, IPlatformLogger& logger) {
	const auto uploader = Held(new ExperimentUploader());
	uploader->metadata = std::move(metadata);
	uploader->dataUploader = std::move(dataUploader);
	uploader->playtestAPI = std::move(playtestAPI);
	uploader->cacheManager = std::move(cacheManager);
	uploader->logger = logger.Extend()->WithPrefix("[ExperimentUploader]");
	uploader->InitializeRecordingAsync().Forget();
	return uploader;
}

Task<> ExperimentUploader::InitializeRecordingAsync() {
	try {
		hasRecording.TrySet(co_await EnsureRecording());
	} catch (const std::exception&) {
		logger->LogError(std::current_exception(), "Failed to initialize recording");
		hasRecording.TrySet(false);
	} catch (const Cancelled&) {
		hasRecording.TryCancel();
	}
}

Task<bool> ExperimentUploader::EnsureRecording() {
	const bool hasCachedRecording = !(co_await cacheManager->GetCachedChunkPaths(*metadata)).empty();
	const auto created = co_await playtestAPI->CreateRecording(metadata, metadata->ToRawRecording());
	if (created) co_return true;
	if (created.error().statusCode != ConflictStatus) {
		LogFailure("create", created.error());
		co_return false;
	}
	if (hasCachedRecording) co_return true;

	const auto existing = co_await playtestAPI->GetRecording(metadata);
	if (!existing) {
		LogFailure("get", existing.error());
		co_return false;
	}
	// The service's data may be outdated and must not overwrite a result that is already known.
	if (!metadata->finished) metadata->UpdateFromRecording(*existing);
	co_return true;
}

void ExperimentUploader::LogFailure(std::string_view verb, const ResponseErrorArgs& error) {
	logger->LogError(
		"Failed to {0} recording for experiment {1}. Error: {2}", {}, {verb, metadata->experimentId, error.message});
}

Task<bool> ExperimentUploader::UploadDataAsync(CancellationToken token) {
	if (finished_) throw InvalidOperationException("Experiment Upload is already finished");
	const CancellationToken uploadToken = upload.Replace({token});
	co_await cacheManager->WaitForCompressionComplete();
	std::vector<std::string> files = co_await cacheManager->GetCachedChunkPaths(*metadata);
	const std::string dataFile = co_await cacheManager->GetCachedMetadataPath(*metadata);
	if (!dataFile.empty()) files.push_back(dataFile);

	const bool isAccepted = co_await dataUploader->UploadFilesAsync(files, metadata, playtestAPI, uploadToken);
	// After a cancellation, some files may not have been tried.
	if (!isAccepted || uploadToken.isCancelled()) co_return false;
	cacheManager->DeleteExperimentState(*metadata);
	co_await FinishUploadAsync();
	co_return true;
}

Task<> ExperimentUploader::FinishUploadAsync() {
	const bool isCreated = co_await hasRecording;
	if (std::exchange(finished_, true)) co_return;
	if (!isCreated) {
		logger->LogWarning("Cannot finish upload: recording was not created successfully");
		co_return;
	}
	playtestAPI->UpdateRecording(metadata, metadata->ToRawRecording()).Forget();
	upload.Cancel();
}

} // namespace velmora::Playtests
