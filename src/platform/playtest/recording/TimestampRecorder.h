#pragma once

#include "base/time/DateTime.h"
#include "platform/playtest/recording/IDataRecorder.h"

namespace Velmora::Playtests {

// Records when each frame was taken, as Unix time in milliseconds.
class TimestampRecorder : public IDataRecorder {
public:
	DataPayload RecordData(int frameNumber) override {
		return {frameNumber, "timestamp", DateTime::UtcNow().unixMilliseconds()};
	}
};

} // namespace Velmora::Playtests
