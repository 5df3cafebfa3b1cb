#pragma once

#include "base/Enum.h"
#include "engine/assets/AssetKey.h"

class Members;

ENUM_OF(std::uint8_t, MusicTrackId, Undefined, Intro, GameLoop);

// A piece of music: its beginning once, then its loop.
struct MusicTrack {
	MusicTrackId trackId{};
	AssetKey trackIntro;
	AssetKey trackLoop;

	void List(Members& m);
};
