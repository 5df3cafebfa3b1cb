#pragma once

#include "game/campaign/AreaIndex.h"

#include <memory>
#include <string>

class CharacterInstance;
class RewardPack;

// One generated battle of the campaign. The flags of its stage mark a boss fight or a capture.
struct DefaultBattle {
	std::string battleId;
	AreaIndex stage;
	std::int32_t waveIndex = 0;
	std::shared_ptr<CharacterInstance> capturableCharacter; // of a capture only
	std::shared_ptr<RewardPack> rewards;
};
