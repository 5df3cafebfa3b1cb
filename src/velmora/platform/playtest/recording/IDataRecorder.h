#pragma once

#include "velmora/base/text/Text.h"
#include "velmora/platform/playtest/recording/IRecordingListener.h"

namespace velmora::Playtests {

// The data of a recorder for one frame. By default there is none.
struct DataPayload {
	int frameNumber = 0;
	std::string label; // the key in the frame's data
	JsonValue data;

	bool isValid() const { return frameNumber > 0 && !IsBlank(label) && !data.IsNull(); }
};

// Adds data, such as touches or metrics, to each recorded frame.
class IDataRecorder : public IRecordingListener {
public:
	virtual DataPayload RecordData(int frameNumber) = 0;
};

} // namespace velmora::Playtests
