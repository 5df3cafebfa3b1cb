#pragma once

#include "base/text/Text.h"
#include "platform/playtest/recording/IRecordingListener.h"

namespace Velmora::Playtests {

// What a data recorder has to say about one frame. The default says nothing.
struct DataPayload {
	int frameNumber = 0;
	std::string label; // its key in the frame's record
	JsonValue data;

	bool isValid() const { return frameNumber > 0 && !IsBlank(label) && !data.IsNull(); }
};

// Adds one member to the record of each recorded frame.
class IDataRecorder : public IRecordingListener {
public:
	virtual DataPayload RecordData(int frameNumber) = 0;
};

} // namespace Velmora::Playtests
