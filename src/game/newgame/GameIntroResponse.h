#pragma once

#include "game/wallet/WalletResponses.h"

#include <memory>

class CharacterInstance;

// The initial possessions of a new player.
struct GameIntroResponse : BaseResponse<> {
	WalletBalanceResponse walletBalance;
	std::shared_ptr<CharacterInstance> startingCritter;
};
