#pragma once

#include "game/requests/BaseResponse.h"

#include <memory>

namespace critters {

class RewardPack;

// The answer to a breeding request: a pack that holds the offspring.
struct BreedingResponse : BaseResponse<> {
	std::shared_ptr<RewardPack> outcome;
};

} // namespace critters
