#pragma once

#include "game/sound/MusicTrack.h"
#include "velmora/base/collections/Array.h"
#include "velmora/base/collections/OrderedMap.h"

#include <memory>

namespace critters {

// The music tracks, and the sounds that are used in the whole game.
struct AudioConfig {
	std::vector<std::shared_ptr<MusicTrack>> musicTrackList;
	AssetKey buttonSound;
	Array<AssetKey> hitSounds;
	AssetKey levelUpSound;
	AssetKey bellSound;
	AssetKey caughtSound;
	AssetKey escapedSound;
	AssetKey chestSound;
	AssetKey bossDownSound;
	AssetKey upgradeHitSound;
	AssetKey upgradeFailSound;
	AssetKey upgradeSuccessSound;

	OrderedMap<MusicTrackId, std::shared_ptr<MusicTrack>> musicTracks;

	void Prepare();
	void List(Members& m);
};

} // namespace critters
