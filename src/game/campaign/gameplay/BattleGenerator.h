#pragma once

#include "game/battle/DefaultBattle.h"
#include "game/campaign/AreaIndex.h"
#include "velmora/base/Owned.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace critters {

class AreasManager;
class CharacterFactory;
class CharacterInstance;
class Economy;
class IRemoteConfig;
class RewardPack;
class RewardsFactory;
class ScriptedCaptures;
struct AreaData;
struct StageProgress;

// Generates the battles of a stage with their rewards, from the game's data. A batch consists of several waves and at
// most one capture, which is never first or last. While the player farms, the last wave has a chest.
class BattleGenerator : public Owned {
public:
	BattleGenerator(const Economy& economy, RewardsFactory& rewardsFactory, const AreasManager& areasManager,
		CharacterFactory& characterFactory, ScriptedCaptures& scriptedCaptures, const IRemoteConfig& remoteConfig)
		: economy(economy),
		  rewardsFactory(rewardsFactory),
		  areasManager(areasManager),
		  characterFactory(characterFactory),
		  scriptedCaptures(scriptedCaptures),
		  remoteConfig(remoteConfig) {}

	// Both throw if the stage does not exist.
	std::vector<std::shared_ptr<DefaultBattle>> GenerateDefaultBattleBatch(const StageProgress& player);
	std::shared_ptr<DefaultBattle> GenerateBossBattle(AreaIndex stage);

	// Weighted random choice (roulette-wheel selection) for a roll from 0 to 1, starting with the rarest species. That
	// one also gets the share that the percentages leave over.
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
	const IRemoteConfig& remoteConfig;
};

} // namespace critters
