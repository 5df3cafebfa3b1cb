#pragma once

#include "game/save/BaseStorage.h"
#include "platform/profiles/PlayerProfileFields.h"

// The player's own public profile, as it was last built or published from this device.
class PlayerProfileStorage : public BaseStorage<PlayerProfileStorage>, public Velmora::PlayerProfileFields {
public:
	NAMED(PlayerProfileStorage);

	// Whether the profile service has accepted the profile as it stands here.
	bool published = false;

	// Takes over the profile, which then counts as not published.
	void Set(const IPlayerProfile& profile);

	bool saveOnCloud() const override { return false; }
	void List(Members& m);
};
