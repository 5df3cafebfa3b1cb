#pragma once

#include "game/save/storages/BaseStorage.h"
#include "velmora/platform/profiles/PlayerProfileFields.h"

namespace critters {

// The player's public profile, as last created or published on this device.
class PlayerProfileStorage : public BaseStorage<PlayerProfileStorage>, public PlayerProfileFields {
public:
	NAMED(PlayerProfileStorage);

	// True if the profile service has accepted this profile.
	bool published = false;

	// Copies the profile and marks it as not published.
	void Set(const IPlayerProfile& profile);

	bool saveOnCloud() const override { return false; }
	void List(Members& m);
};

} // namespace critters
