#pragma once

#include "base/time/DateTime.h"
#include "platform/playtest/recording/IDataRecorder.h"

namespace Velmora::Playtests {

// Records the Unix time of each frame in milliseconds.
class TimestampRecorder : public IDataRecorder {
public:
	DataPayload RecordData(int frameNumber) override {
		return {frameNumber, "timestamp", DateTime::UtcNow().unixMilliseconds()};
	}
};

} // namespace Velmora::Playtests
