#pragma once

#include "velmora/platform/playtest/recording/IDataRecorder.h"

namespace velmora::Playtests {

// Records touches. Coordinates range from 0 to 1, starting at the lower left corner of the screen.
class LegacyTouchRecorder : public IDataRecorder {
public:
	DataPayload RecordData(int frameNumber) override;
};

} // namespace velmora::Playtests
