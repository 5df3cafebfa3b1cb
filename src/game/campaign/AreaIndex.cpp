/*
 * Steps through the campaign's stages, and converts them to text and to a single number that sorts
 * in the same order as the stages.
 */
#include "game/campaign/AreaIndex.h"

#include "velmora/base/records/Members.h"
#include "velmora/base/text/Format.h"

namespace critters {

AreaIndex AreaIndex::Next() {
	bossStage = false;
	finalFarmWave = false;
	// Works like a counter with a carry: 0-1-6 becomes 0-2-0, and 0-11-6 becomes 1-0-0.
	if (level < LastLevel) {
		++level;
	} else if (area < LastArea) {
		++area;
		level = 0;
	} else if (difficulty < LastDifficulty) {
		++difficulty;
		area = 0;
		level = 0;
	} else {
		difficulty = LastDifficulty;
		area = LastArea;
		level = LastLevel;
	}
	return *this;
}

void AreaIndex::SetBossWave() {
	bossStage = true;
	captureStage = false;
	finalFarmWave = false;
}

void AreaIndex::SetCaptureWave() {
	captureStage = true;
	bossStage = false;
	finalFarmWave = false;
}

std::string AreaIndex::ToText() const { return Format("{0}-{1}-{2}", difficulty, area, level); }

std::string AreaIndex::ToAnalyticsString() const { return Format("{0}-{1}-{2}", difficulty + 1, area + 1, level + 1); }

std::string AreaIndex::ToAnalyticsLevelNumber() const {
	return Format("{0:00}{1:00}{2:00}", difficulty + 1, area + 1, level + 1);
}

// Area and level get two decimal digits each, so both must stay below 100. 2-11-6 gives 21106,
// which FromScore splits into 2 and 1106, and then into 11 and 6. The flags are not encoded.
std::int64_t AreaIndex::ToScore() const { return difficulty * std::int64_t{10000} + area * std::int64_t{100} + level; }

AreaIndex AreaIndex::FromScore(std::int64_t score) {
	const auto difficulty = static_cast<std::int32_t>(score / 10000);
	const std::int64_t rest = score - difficulty * std::int64_t{10000};
	return {difficulty, static_cast<std::int32_t>(rest / 100), static_cast<std::int32_t>(rest % 100)};
}

void AreaIndex::List(Members& m) {
	m("Difficulty", difficulty).Lenient()("Area", area).Lenient()("Level", level).Lenient();
	m("BossStage", bossStage)("CaptureStage", captureStage)("FinalFarmWave", finalFarmWave);
}

// Equality ignores the flags as well, so equal stages have equal hashes.
std::uint64_t KeyHash(const AreaIndex& stage) { return static_cast<std::uint64_t>(stage.ToScore()); }

} // namespace critters
