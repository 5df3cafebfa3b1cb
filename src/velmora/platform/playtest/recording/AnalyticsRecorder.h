#pragma once

#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/playtest/recording/IDataRecorder.h"

namespace velmora::Playtests {

class AnalyticsRecorderLogger;

// Records the analytics events sent since the previous frame. If an event is sent twice between two frames, it is
// considered noise and ignored for the rest of the recording.
class AnalyticsRecorder : public IDataRecorder {
public:
	explicit AnalyticsRecorder(std::shared_ptr<IAnalytics> analytics) : analytics(std::move(analytics)) {}

	void StartRecording(const ExperimentMetadata& metadata) override;
	void StopRecording(ExperimentResult result) override;
	DataPayload RecordData(int frameNumber) override;

private:
	const std::shared_ptr<IAnalytics> analytics;
	std::shared_ptr<AnalyticsRecorderLogger> logger; // set while recording
};

} // namespace velmora::Playtests
