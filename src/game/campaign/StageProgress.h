#pragma once

#include "game/campaign/AreaIndex.h"

#include <cstdint>
#include <string>

namespace critters {

class AreasManager;
class Economy;

// The player's progress in the campaign, and the rules by which victories and defeats change it. The gameplay service
// applies them to the cache and the backend to the save, so that both get the same result.
struct StageProgress {
	static constexpr std::int32_t Full = 100; // unlocks the boss fight

	AreaIndex highestAchievedStage;
	AreaIndex currentStage;
	std::int32_t progress = 0; // in the highest achieved stage

	// True while the player repeats an earlier stage for its rewards.
	bool isFarming() const { return currentStage < highestAchievedStage; }
	// If the boss is unlocked, defeats, resets and farming do not reduce the progress.
	bool isBossReady() const { return progress >= Full; }
	bool IsLostByReset() const { return !isFarming() && !isBossReady(); }
	bool IsLostBySelecting(const AreaIndex& stage) const { return stage < highestAchievedStage && !isBossReady(); }

	// The stage is that of the battle, including its flags.
	bool CountsVictory(const AreaIndex& stage) const { return !stage.captureStage && !isFarming(); }
	bool CountsDefeat(const AreaIndex& stage) const;
	// Both are for results that count. AfterVictory throws InvalidOperationException if the wave does not exist.
	StageProgress AfterVictory(const AreaIndex& stage, std::int32_t waveIndex, const AreasManager& areas) const;
	std::int32_t ProgressAfterDefeat(const AreaIndex& stage, const Economy& economy) const;

	// A log message that tells why a defeat does not count.
	static std::string DescribeHarmlessDefeat(const std::string& battleId, const AreaIndex& stage);
};

} // namespace critters
