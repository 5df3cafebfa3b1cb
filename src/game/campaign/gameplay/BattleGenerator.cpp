#include "game/campaign/gameplay/BattleGenerator.h"

#include "game/campaign/AreaData.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/StageProgress.h"
#include "game/campaign/gameplay/ScriptedCaptures.h"
#include "game/critters/CharacterFactory.h"
#include "game/critters/CharacterInstance.h"
#include "game/data/Economy.h"
#include "game/data/IRemoteConfig.h"
#include "game/rewards/RewardPack.h"
#include "game/rewards/RewardsFactory.h"
#include "game/rules/RewardSource.h"
#include "game/tutorials/FirstRelic.h"
#include "velmora/base/Exception.h"
#include "velmora/base/Guid.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

namespace {

constexpr std::int32_t BatchLength = 5;
constexpr float MaxSpawnRoll = 0.99f;
constexpr AreaIndex FirstRelicStage{0, 0, 0};

std::shared_ptr<DefaultBattle> NewBattle(const AreaIndex& stage, std::int32_t waveIndex) {
	auto battle = std::make_shared<DefaultBattle>();
	battle->battleId = Guid::New().ToText();
	battle->stage = stage;
	battle->waveIndex = waveIndex;
	return battle;
}

} // namespace

std::vector<std::shared_ptr<DefaultBattle>> BattleGenerator::GenerateDefaultBattleBatch(const StageProgress& player) {
	const AreaIndex& stage = player.currentStage;
	const std::int32_t length = player.isFarming() ? economy.GetFarmWavesForChest(stage.level) + 1 : BatchLength;
	std::vector<std::shared_ptr<DefaultBattle>> batch;
	bool hasCapture = false;
	for (std::int32_t wave = 0; wave < length;) {
		const auto scripted = TryGetScriptedBattle(stage, wave);
		const bool isLast = wave == length - 1;
		const bool canBeCapture = wave > 0 && !hasCapture && !isLast && scriptedCaptures.isOver();
		batch.push_back(scripted ? scripted : DraftDefaultBattle(stage, player.isFarming() && isLast, canBeCapture));

		const bool isCapture = batch.back()->capturableCharacter != nullptr;
		hasCapture |= isCapture;
		// A scripted critter replaces a wave; a random one is an additional battle.
		if (scripted || !isCapture) ++wave;
	}
	return batch;
}

std::shared_ptr<DefaultBattle> BattleGenerator::GenerateBossBattle(AreaIndex stage) {
	stage.bossStage = true;
	auto battle = NewBattle(stage, 0);
	battle->rewards = rewardsFactory.CreateBossChestRewards(stage);
	if (stage == FirstRelicStage && !remoteConfig.featureFlags().improvedCollectionFtue)
		battle->rewards = RewardPack::Combine({battle->rewards, CreateFirstRelic(economy)});
	return battle;
}

std::shared_ptr<DefaultBattle> BattleGenerator::TryGetScriptedBattle(const AreaIndex& stage, std::int32_t wave) {
	auto critter = wave == ScriptedCaptures::WaveIndex ? scriptedCaptures.TryCreate(stage) : nullptr;
	if (!critter) return nullptr;
	auto battle = NewBattle({stage.difficulty, stage.area, stage.level}, wave);
	battle->stage.captureStage = true;
	battle->capturableCharacter = std::move(critter);
	battle->captureHealth = ScriptedCaptures::HealthAt(stage);
	return battle;
}

std::shared_ptr<DefaultBattle> BattleGenerator::DraftDefaultBattle(
	AreaIndex stage, bool finalFarmWave, bool canBeCapture) {
	const AreaData& area = areasManager.GetAreaData(stage);
	const auto waveCount = static_cast<std::int32_t>(area.levels.at(stage.level).waves.size());
	auto battle = NewBattle(stage, Random::Range(0, waveCount));
	if (waveCount == 0) throw Exception(Format("Wave data is null on {0} - {1}", stage, battle->waveIndex));

	// Drawn even if no capture is possible, so that every wave uses the same number of random numbers.
	const bool spawnsCritter = !area.captureCritterPercentages.empty() &&
		Random::Range(0.0f, MaxSpawnRoll) <= economy.CaptureSpawnChance();
	if (spawnsCritter && canBeCapture) {
		battle->stage.captureStage = true;
		battle->capturableCharacter = CreateCapturableCharacter(area);
		return battle;
	}
	stage.finalFarmWave |= finalFarmWave;
	battle->rewards = GenerateRewards(stage, battle->waveIndex);
	return battle;
}

std::shared_ptr<CharacterInstance> BattleGenerator::CreateCapturableCharacter(const AreaData& area) {
	const std::string species = ChooseWildSpecies(area, Random::Range(0.0f, 1.0f));
	return characterFactory.InstantiateCharacter(species, RewardSource::CharacterCapture);
}

std::string BattleGenerator::ChooseWildSpecies(const AreaData& area, float roll) {
	auto candidates = area.captureCritterPercentages;
	std::ranges::stable_sort(candidates, {}, &AreaData::CritterPercentage::percentage);
	float sum = 0;
	for (const auto& candidate : candidates) {
		sum += candidate.percentage;
		if (sum >= roll) return candidate.critterId;
	}
	return candidates.at(0).critterId;
}

std::shared_ptr<RewardPack> BattleGenerator::GenerateRewards(const AreaIndex& stage, std::int32_t waveIndex) {
	const RandomState seed = Random::state();
	if (stage.finalFarmWave) return rewardsFactory.CreateFarmChestRewards(stage, waveIndex, seed);
	if (stage.bossStage) return rewardsFactory.CreateBossChestRewards(stage);
	return rewardsFactory.CreateDefaultWaveRewards(stage, waveIndex);
}

} // namespace critters
