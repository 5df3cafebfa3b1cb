/*
 * Binds the named fields of the audio settings and indexes the tracks by id. Prepare has to run
 * after musicTrackList is filled, because it builds the map from it.
 */
#include "game/sound/AudioConfig.h"

#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

namespace critters {

void AudioConfig::Prepare() { FillLookup(musicTracks, musicTrackList, &MusicTrack::trackId); }

void AudioConfig::List(Members& m) {
	// The field "musicTracks" fills the list, not the map of that name.
	m("musicTracks", musicTrackList)("ButtonSound", buttonSound)("HitSounds", hitSounds)("LevelUpSound", levelUpSound);
	m("BellSound", bellSound)("CaughtSound", caughtSound)("EscapedSound", escapedSound);
	m("ChestSound", chestSound)("BossDownSound", bossDownSound);
	m("UpgradeHitSound", upgradeHitSound)("UpgradeFailSound", upgradeFailSound);
	m("UpgradeSuccessSound", upgradeSuccessSound);
}

} // namespace critters
