#pragma once

#include "base/events/BindableEvent.h"
#include "engine/tasks/Task.h"
#include "platform/playtest/recording/IRecordingListener.h"

namespace Velmora::Playtests {

// Keeps recordings on the device from capture until upload.
class ICacheManager : public IRecordingListener, public IDisposable {
public:
	// A file of the running recording could not be written.
	virtual IEventBinder<>& onCacheFailed() = 0;

	// These three concern the recording that was started last.
	virtual void CacheScreenRecording(int frameNumber, std::string_view extension, std::string_view bytes) = 0;
	virtual void CacheDataRecording(const JsonValue& frameRecord) = 0;
	virtual void ClearCache() = 0;

	virtual Task<std::vector<std::string>> GetCachedChunkPaths(const ExperimentMetadata& metadata) = 0;
	// Of the data file; empty when there is none.
	virtual Task<std::string> GetCachedMetadataPath(const ExperimentMetadata& metadata) = 0;
	// Both log their failures.
	virtual void SaveExperimentState(const ExperimentMetadata& metadata) = 0;
	virtual void DeleteExperimentState(const ExperimentMetadata& metadata) = 0;
	// The recordings that earlier runs left. Deletes the folders that hold none.
	virtual Task<std::vector<MetadataPointer>> TryGetCachedRecordings() = 0;
	// Waits for all compressions, and fails when one of the last recording's did.
	virtual Task<> WaitForCompressionComplete() = 0;
};

} // namespace Velmora::Playtests
