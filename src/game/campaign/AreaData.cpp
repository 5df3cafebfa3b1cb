/*
 * Answers small questions about an area's data and binds its fields to stored names. The List
 * methods nest: an area lists its levels, a level its waves, and a wave its enemy counts. Some
 * stored names differ from the field names, such as "xpEarned" for xpPerWave, so a field can be
 * renamed while its string has to stay.
 */
#include "game/campaign/AreaData.h"

#include "game/campaign/AreaIndex.h"
#include "game/campaign/DifficultyManager.h"
#include "game/tables/SheetConverters.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/text/Numbers.h"

#include <algorithm>

namespace critters {

// The result points into this LevelData, so it is valid only as long as that object stays in
// place.
const SimpleRewardDraftSpec* LevelData::RewardsAt(std::int32_t difficulty) const {
	switch (difficulty) {
	case 0: return &difficulty0Rewards;
	case 1: return &difficulty1Rewards;
	case 2: return &difficulty2Rewards;
	case 3: return &difficulty3Rewards;
	default: return nullptr;
	}
}

std::vector<std::string> AreaData::GetAllCapturableCrittersId() const {
	std::vector<std::string> ids;
	for (const CritterPercentage& critter : captureCritterPercentages) {
		// Searching the result itself keeps the order: the entries a, b, a give a, b.
		if (std::ranges::find(ids, critter.critterId) == ids.end()) ids.push_back(critter.critterId);
	}
	return ids;
}

std::int32_t AreaData::XpPerWave(
	const WaveData& waveData, const DifficultyManager* difficultyManager, const AreaIndex& stage) const {
	// Without a manager the factor is 1. The product is cut to a whole number: 15 xp at a
	// multiplier of 1.5 makes 22.5 and returns 22.
	const float multiplier = difficultyManager ? difficultyManager->GetXpMultiplier(stage) : 1;
	return CutToWhole(static_cast<float>(waveData.xpPerWave) * multiplier);
}

void EnemyAreaData::List(Members& m) {
	m("critterId", critterId)("nameOverrideKey", nameOverrideKey)("level", level)("rank", rank)("stageType", stageType);
}

void EnemyCountData::List(Members& m) { m("enemyAreaData", enemyAreaData)("enemyCount", enemyCount); }

void WaveData::List(Members& m) {
	m("index", index)("EnemyCountDatas", enemyCountDatas)("xpEarned", xpPerWave);
	// Unlike the other numbers of a wave, this one goes through a converter from text.
	m("progressAdded", progressPerWaveBeaten).Through(StringToInt);
	m("coinsEarned", coinsPerWave)("customEnemyName", customEnemyName);
}

void MiniMapCoordinate::List(Members& m) { m("xPosition", xPosition)("yPosition", yPosition); }

void LevelData::List(Members& m) {
	m("waves", waves)("bossWave", bossWave)("Coordinate", coordinate);
	m("Difficulty0Rewards", difficulty0Rewards)("Difficulty1Rewards", difficulty1Rewards);
	m("Difficulty2Rewards", difficulty2Rewards)("Difficulty3Rewards", difficulty3Rewards);
}

void AreaData::CritterPercentage::List(Members& m) { m("critterId", critterId)("encounterRate", percentage); }

void AreaData::List(Members& m) {
	m("areaIndex", index)("name", areaName)("available", available)("scenarioPrefabAddress", scenarioPrefabAddress);
	m("tint", tint)("islandMenuSpriteAddress", islandMenuSpriteAddress)("miniMapSprite", miniMapSprite);
	m("dexBackgroundSpriteAdress", dexBackgroundSpriteAdress)("xpAfkMode", xpPerHourAfk)(
		"coinsAfkMode", coinsPerHourAfk);
	m("ballAfkMode", ballPerHourAfk)("gearPerHourAfkMode", gearPerHourAfk)("gearType", gearType)("levels", levels);
	m("portalEntrance", portalEntrance)("portalExit", portalExit);
	m("captureCritterPercentages", captureCritterPercentages);
}

} // namespace critters
