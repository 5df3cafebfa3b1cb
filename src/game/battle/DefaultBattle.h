#pragma once

#include "game/campaign/AreaIndex.h"

#include <memory>
#include <string>

namespace critters {

class CharacterInstance;
class RewardPack;

// One generated battle of the campaign. Flags of its stage tell whether it is a boss fight or a capture.
struct DefaultBattle {
	std::string battleId;
	AreaIndex stage;
	std::int32_t waveIndex = 0;
	std::shared_ptr<CharacterInstance> capturableCharacter; // null unless the battle is a capture
	float captureHealth = 1; // the share of its health with which the wild critter begins
	std::shared_ptr<RewardPack> rewards;
};

} // namespace critters
