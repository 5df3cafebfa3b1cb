#pragma once

#include "velmora/base/Enum.h"
#include "velmora/engine/assets/AssetKey.h"

namespace velmora {
class Members;
}

namespace critters {

ENUM_OF(std::uint8_t, MusicTrackId, Undefined, Intro, GameLoop);

// A music track: the intro is played once, then the loop.
struct MusicTrack {
	MusicTrackId trackId{};
	AssetKey trackIntro;
	AssetKey trackLoop;

	void List(Members& m);
};

} // namespace critters
