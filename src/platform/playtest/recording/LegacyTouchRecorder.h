#pragma once

#include "platform/playtest/recording/IDataRecorder.h"

namespace Velmora::Playtests {

// Records the fingers on the screen. Positions go from 0 to 1, from the picture's lower left corner.
class LegacyTouchRecorder : public IDataRecorder {
public:
	DataPayload RecordData(int frameNumber) override;
};

} // namespace Velmora::Playtests
