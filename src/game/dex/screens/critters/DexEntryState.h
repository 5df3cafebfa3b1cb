#pragma once

#include "game/dex/IDexReader.h"
#include "game/rules/CharacterAge.h"

namespace critters {

// Which ages of a species the player has caught, and which of their rewards are collected.
struct DexEntryState {
	bool caughtBaby = false;
	bool caughtAdult = false;
	bool isBabyRewardCollected = false;
	bool isAdultRewardCollected = false;

	bool isDiscovered() const { return caughtBaby || caughtAdult; }
	bool babyRewardWaits() const { return caughtBaby && !isBabyRewardCollected; }
	bool adultRewardWaits() const { return caughtAdult && !isAdultRewardCollected; }
	bool hasRewardToCollect() const { return babyRewardWaits() || adultRewardWaits(); }
};

inline DexEntryState GetCharacterStates(const IDexReader& dex, const std::string& speciesId) {
	return {dex.IsCaught(speciesId, CharacterAge::Baby), dex.IsCaught(speciesId, CharacterAge::Adult),
		dex.IsRewardCollected(speciesId, CharacterAge::Baby), dex.IsRewardCollected(speciesId, CharacterAge::Adult)};
}

} // namespace critters
