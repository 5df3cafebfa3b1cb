#pragma once

#include <compare>
#include <cstdint>
#include <string>

class Members;

// One stage of the campaign: 4 difficulties of 12 areas of 7 levels, all counted from 0. Which fight of the stage is
// meant rides along in flags, which play no part when stages are compared.
struct AreaIndex {
	static constexpr std::int32_t LastDifficulty = 3;
	static constexpr std::int32_t LastArea = 11;
	static constexpr std::int32_t LastLevel = 6;

	std::int32_t difficulty = 0;
	std::int32_t area = 0;
	std::int32_t level = 0;
	bool bossStage = false;
	bool captureStage = false;
	bool finalFarmWave = false;

	constexpr AreaIndex() = default;
	constexpr AreaIndex(std::int32_t difficulty, std::int32_t area, std::int32_t level)
		: difficulty(difficulty), area(area), level(level) {}

	constexpr bool operator==(const AreaIndex& other) const { return (*this <=> other) == 0; }
	constexpr std::strong_ordering operator<=>(const AreaIndex& other) const {
		if (difficulty != other.difficulty) return difficulty <=> other.difficulty;
		if (area != other.area) return area <=> other.area;
		return level <=> other.level;
	}

	// Moves this index to the following stage and returns it; the last stage stays. A capture flag stays as well.
	AreaIndex Next();
	bool IsLastStage() const { return *this == AreaIndex(LastDifficulty, LastArea, LastLevel); }
	void SetBossWave();
	void SetCaptureWave();

	std::string ToText() const;                 // 0-1-6
	std::string ToAnalyticsString() const;      // 1-2-7
	std::string ToAnalyticsLevelNumber() const; // 010207

	// The stage as a leaderboard score: 0-1-6 gives 106.
	std::int64_t ToScore() const;
	static AreaIndex FromScore(std::int64_t score);

	void List(Members& m);
};

// The name under which saves and progression services hold a stage.
using SecureAreaIndex = AreaIndex;

std::uint64_t KeyHash(const AreaIndex& stage);
