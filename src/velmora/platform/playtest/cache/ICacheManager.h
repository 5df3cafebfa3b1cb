#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/playtest/recording/IRecordingListener.h"

namespace velmora::Playtests {

// Stores recordings on the device until they are uploaded.
class ICacheManager : public IRecordingListener, public IDisposable {
public:
	// Raised when a file of the current recording could not be written.
	virtual IEventBinder<>& onCacheFailed() = 0;

	// These three functions refer to the last started recording.
	virtual void CacheScreenRecording(int frameNumber, std::string_view extension, std::string_view bytes) = 0;
	virtual void CacheDataRecording(const JsonValue& frameRecord) = 0;
	virtual void ClearCache() = 0;

	virtual Task<std::vector<std::string>> GetCachedChunkPaths(const ExperimentMetadata& metadata) = 0;
	// The path of the data file, or an empty text when there is none.
	virtual Task<std::string> GetCachedMetadataPath(const ExperimentMetadata& metadata) = 0;
	// Both log failures instead of throwing.
	virtual void SaveExperimentState(const ExperimentMetadata& metadata) = 0;
	virtual void DeleteExperimentState(const ExperimentMetadata& metadata) = 0;
	// Finds recordings from earlier sessions, and deletes folders without any.
	virtual Task<std::vector<MetadataPointer>> TryGetCachedRecordings() = 0;
	// Waits for all pending compressions. Fails if a chunk of the last recording could not be compressed.
	virtual Task<> WaitForCompressionComplete() = 0;
};

} // namespace velmora::Playtests
