#pragma once

#include "game/requests/BaseResponse.h"

#include <memory>

class RewardPack;

struct BreedingResponse : BaseResponse<> {
	std::shared_ptr<RewardPack> outcome;
};
