#pragma once

#include <compare>
#include <cstdint>
#include <string>

namespace velmora {
class Members;
}

namespace critters {

// Identifies one stage of the campaign: 4 difficulties with 12 areas of 7 levels, all counted from 0. The flags tell
// which battle of the stage is meant; comparisons ignore them.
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

	// Advances to the next stage and returns it. The last stage stays the same. Does not reset a capture flag.
	AreaIndex Next();
	bool IsLastStage() const { return *this == AreaIndex(LastDifficulty, LastArea, LastLevel); }
	// Through a portal, after its boss.
	bool LeadsToNextArea() const { return level == LastLevel && !IsLastStage(); }
	void SetBossWave();
	void SetCaptureWave();

	std::string ToText() const;                 // 0-1-6
	std::string ToAnalyticsString() const;      // 1-2-7
	std::string ToAnalyticsLevelNumber() const; // 010207

	// Encodes the stage as a score for leaderboards: 0-1-6 becomes 106.
	std::int64_t ToScore() const;
	static AreaIndex FromScore(std::int64_t score);

	void List(Members& m);
};

// The name that the save and the progression services use for a stage.
using SecureAreaIndex = AreaIndex;

std::uint64_t KeyHash(const AreaIndex& stage);

} // namespace critters
