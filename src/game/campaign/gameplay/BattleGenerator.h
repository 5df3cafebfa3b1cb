#pragma once

#include "base/Owned.h"
#include "game/battle/DefaultBattle.h"
#include "game/campaign/AreaIndex.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class AreasManager;
class CharacterFactory;
class CharacterInstance;
class Economy;
class RewardPack;
class RewardsFactory;
class ScriptedCaptures;
struct AreaData;
struct StageProgress;

// Draws the battles of a stage from the balance data, each with its rewards. A batch is a run of waves with at most one
// wild critter among them, which never comes first or last. When farming, its last wave holds a chest.
class BattleGenerator : public Owned {
public:
	BattleGenerator(const Economy& economy, RewardsFactory& rewardsFactory, const AreasManager& areasManager,
		CharacterFactory& characterFactory, ScriptedCaptures& scriptedCaptures)
		: economy(economy),
		  rewardsFactory(rewardsFactory),
		  areasManager(areasManager),
		  characterFactory(characterFactory),
		  scriptedCaptures(scriptedCaptures) {}

	// Both throw when the data lacks the stage.
	std::vector<std::shared_ptr<DefaultBattle>> GenerateDefaultBattleBatch(const StageProgress& player);
	std::shared_ptr<DefaultBattle> GenerateBossBattle(AreaIndex stage);

	// Roulette-wheel selection for a roll from 0 to 1, the rarest species first. That one also gets what the
	// percentages leave over.
	static std::string ChooseWildSpecies(const AreaData& area, float roll);

private:
	std::shared_ptr<DefaultBattle> TryGetScriptedBattle(const AreaIndex& stage, std::int32_t wave);
	std::shared_ptr<DefaultBattle> DraftDefaultBattle(AreaIndex stage, bool finalFarmWave, bool canBeCapture);
	std::shared_ptr<CharacterInstance> CreateCapturableCharacter(const AreaData& area);
	std::shared_ptr<RewardPack> GenerateRewards(const AreaIndex& stage, std::int32_t waveIndex);

	const Economy& economy;
	RewardsFactory& rewardsFactory;
	const AreasManager& areasManager;
	CharacterFactory& characterFactory;
	ScriptedCaptures& scriptedCaptures;
};
