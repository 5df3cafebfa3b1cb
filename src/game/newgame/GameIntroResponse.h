#pragma once

#include "game/wallet/WalletResponses.h"

#include <memory>

class CharacterInstance;

// What a new player owns.
struct GameIntroResponse : BaseResponse<> {
	WalletBalanceResponse walletBalance;
	std::shared_ptr<CharacterInstance> startingCritter;
};
