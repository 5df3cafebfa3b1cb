#pragma once

#include "game/requests/BaseResponse.h"
#include "game/rewards/RewardsHelper.h"
#include "velmora/base/collections/OrderedMap.h"

namespace critters {

// The new experience and level of each critter, by unique id.
struct AddXpToPartyResponse : BaseResponse<> {
	OrderedMap<std::string, CharacterXpAndLevel> xpAdditionResult;
};

} // namespace critters
