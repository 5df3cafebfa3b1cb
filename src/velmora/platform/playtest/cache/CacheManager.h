#pragma once

#include "velmora/engine/tasks/Completion.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/playtest/cache/FrameDataFile.h"
#include "velmora/platform/playtest/cache/ICacheManager.h"
#include "velmora/platform/playtest/cache/RecordingFolder.h"

namespace velmora::Playtests {

// Stores recordings in the app's data folder. Frames are written to numbered chunk folders; when a chunk is full, a
// worker compresses it:
//
//     playtest-recordings/<experiment id>/<recording id>/
//         0001.zip                   a full chunk
//         0002/0131_rgb@720p.jpg     the chunk being filled
//         metadata.json              the data of each frame
//         experiment_state.json      parameters and outcome, from the completion until the upload
class CacheManager : public Owned, public ICacheManager {
public:
	explicit CacheManager(IPlatformLogger& logger);
	void Dispose() override;

	IEventBinder<>& onCacheFailed() override { return onCacheFailed_; }
	// Throws when the recording's data file already exists.
	void StartRecording(const ExperimentMetadata& metadata) override;
	void StopRecording(ExperimentResult result) override;
	void CacheScreenRecording(int frameNumber, std::string_view extension, std::string_view bytes) override;
	void CacheDataRecording(const JsonValue& frameRecord) override;
	void ClearCache() override;

	Task<std::vector<std::string>> GetCachedChunkPaths(const ExperimentMetadata& metadata) override;
	Task<std::string> GetCachedMetadataPath(const ExperimentMetadata& metadata) override;
	void SaveExperimentState(const ExperimentMetadata& metadata) override;
	void DeleteExperimentState(const ExperimentMetadata& metadata) override;
	Task<std::vector<MetadataPointer>> TryGetCachedRecordings() override;
	Task<> WaitForCompressionComplete() override;

	bool isCompressing() const { return compressions > 0; }

private:
	std::string FolderOf(const ExperimentMetadata& metadata) const;
	void OpenChunk(int number);
	Task<> CompressChunk();
	void Write(std::string_view what, const std::function<void()>& write);
	Task<MetadataPointer> LoadMetadata(std::string folder);

	const std::shared_ptr<IPlatformLogger> logger;
	const std::string basePath;
	BindableEvent<> onCacheFailed_;

	std::string recordingPath; // the last started recording
	std::shared_ptr<RecordingFolder> openFolder; // while recording
	std::weak_ptr<RecordingFolder> lastFolder; // expires when the last compression has ended
	std::optional<FrameDataFile> dataFile;

	std::string chunkPath;
	int chunkNumber = 0;
	std::int64_t chunkSize = 0;
	std::int64_t maxChunkSize = 0;

	int compressions = 0;
	Completion<> compressionsEnded;
	std::exception_ptr compressionFailure;
};

} // namespace velmora::Playtests
