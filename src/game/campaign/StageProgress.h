#pragma once

#include "game/campaign/AreaIndex.h"

#include <cstdint>
#include <string>

class AreasManager;
class Economy;

// Where the player stands in the campaign, and how victories and defeats move that. The gameplay service applies these
// rules to the cache and the backend to the save, so both come to the same result.
struct StageProgress {
	static constexpr std::int32_t Full = 100; // opens the boss fight

	AreaIndex highestAchievedStage;
	AreaIndex currentStage;
	std::int32_t progress = 0; // in the highest stage

	// Playing an earlier stage again, for its rewards alone.
	bool isFarming() const { return currentStage < highestAchievedStage; }
	// Full progress survives defeats, resets and farming.
	bool isBossReady() const { return progress >= Full; }
	bool IsLostByReset() const { return !isFarming() && !isBossReady(); }
	bool IsLostBySelecting(const AreaIndex& stage) const { return stage < highestAchievedStage && !isBossReady(); }

	// The stage is that of the battle, with its flags.
	bool CountsVictory(const AreaIndex& stage) const { return !stage.captureStage && !isFarming(); }
	bool CountsDefeat(const AreaIndex& stage) const;
	// For a result that counts. Throws InvalidOperationException when the data lacks the wave.
	StageProgress AfterVictory(const AreaIndex& stage, std::int32_t waveIndex, const AreasManager& areas) const;
	std::int32_t ProgressAfterDefeat(const AreaIndex& stage, const Economy& economy) const;

	// For the log: why a defeat does not count.
	static std::string DescribeHarmlessDefeat(const std::string& battleId, const AreaIndex& stage);
};
