/*
 * Binds the field names of a music track to its members.
 */
#include "game/sound/MusicTrack.h"

#include "velmora/base/records/Members.h"

namespace critters {

void MusicTrack::List(Members& m) { m("TrackId", trackId)("TrackIntro", trackIntro)("TrackLoop", trackLoop); }

} // namespace critters
