#include "velmora/platform/playtest/recording/AnalyticsRecorder.h"

#include <set>

namespace velmora::Playtests {

class AnalyticsRecorderLogger : public IAnalyticsLogger {
public:
	void LogEvent(const std::string& eventName, const AnalyticsParameters& parameters, bool) override {
		if (ignoredEvents.contains(eventName)) return;
		if (analyticsRecord.Remove(eventName))
			ignoredEvents.insert(eventName);
		else
			analyticsRecord[eventName] = ToJsonValue(parameters);
	}
	// Null when there were no events.
	JsonValue TakeRecord() {
		JsonValue record = std::exchange(analyticsRecord, {});
		return record.size() > 0 ? record : JsonValue();
	}

private:
	JsonValue analyticsRecord;
	std::set<std::string> ignoredEvents;
};

void AnalyticsRecorder::StartRecording(const ExperimentMetadata&) {
	logger = std::make_shared<AnalyticsRecorderLogger>();
	analytics->AddLogger(logger);
}

void AnalyticsRecorder::StopRecording(ExperimentResult) {
	if (logger) analytics->RemoveLogger(std::exchange(logger, nullptr));
}

DataPayload AnalyticsRecorder::RecordData(int frameNumber) {
	if (!logger) return {};
	return {frameNumber, "halvex_events", logger->TakeRecord()};
}

} // namespace velmora::Playtests
