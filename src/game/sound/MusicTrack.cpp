#include "game/sound/MusicTrack.h"

#include "base/records/Members.h"

void MusicTrack::List(Members& m) { m("TrackId", trackId)("TrackIntro", trackIntro)("TrackLoop", trackLoop); }
