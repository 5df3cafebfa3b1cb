#pragma once

#include "game/save/storages/BaseStorage.h"
#include "velmora/base/collections/OrderedMap.h"

#include <string>

namespace critters {

class EnrichedPlayerProfile;

// Cached public profiles of other players, for the leaderboards.
class PlayerProfilesStorage : public BaseStorage<PlayerProfilesStorage> {
public:
	NAMED(PlayerProfilesStorage);

	OrderedMap<std::string, std::shared_ptr<EnrichedPlayerProfile>> profiles; // by account id

	bool saveOnCloud() const override { return false; }
	void List(Members& m);
};

} // namespace critters
