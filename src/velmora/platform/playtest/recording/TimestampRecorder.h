#pragma once

#include "velmora/base/time/DateTime.h"
#include "velmora/platform/playtest/recording/IDataRecorder.h"

namespace velmora::Playtests {

// Records the Unix time of each frame in milliseconds.
class TimestampRecorder : public IDataRecorder {
public:
	DataPayload RecordData(int frameNumber) override {
		return {frameNumber, "timestamp", DateTime::UtcNow().unixMilliseconds()};
	}
};

} // namespace velmora::Playtests
