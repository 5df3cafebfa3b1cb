#pragma once

#include "game/wallet/WalletResponses.h"

#include <memory>

namespace critters {

class CharacterInstance;

// The initial possessions of a new player.
struct GameIntroResponse : BaseResponse<> {
	WalletBalanceResponse walletBalance;
	std::shared_ptr<CharacterInstance> startingCritter;
};

} // namespace critters
