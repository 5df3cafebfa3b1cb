#pragma once

#include "game/requests/BaseResponse.h"

#include <memory>

class RewardPack;

// What breeding has brought.
struct BreedingResponse : BaseResponse<> {
	std::shared_ptr<RewardPack> outcome;
};
