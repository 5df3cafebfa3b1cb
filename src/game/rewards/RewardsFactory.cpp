/*
 * Creates the reward packs for waves, farm chests, boss chests, idle time and single instances,
 * mostly with a RewardPackBuilder. Fixed amounts come from the wave data and the economy, and the
 * experience of a stage passes through XpOfWave. Random rewards start in DraftReward, which rolls
 * the probability, lets one Draft method choose the id or metadata by weight, and has the reward
 * fill in what is still missing. Draft data that cannot produce an item or character throws, while
 * a failed roll gives null.
 */
#include "game/rewards/RewardsFactory.h"

#include "game/campaign/AreaData.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/AreasManager.h"
#include "game/campaign/DifficultyManager.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/data/Economy.h"
#include "game/data/IRemoteConfig.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/rewards/RewardPackBuilder.h"
#include "velmora/base/Exception.h"
#include "velmora/base/random/RandomChoice.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"

#include <algorithm>

namespace critters {

namespace {

// Weighted random choice of a value from a list of weight records.
template<class Weight, class Value>
Value Draw(const Array<Weight>& weights, Value Weight::* value) {
	// The member pointer selects which field is the result, so one template serves all weight
	// records. Weights of 1 and 3 give chances of 25% and 75%.
	WeightedList<Value> list;
	for (const Weight& each : weights) list.Add(each.*value, each.weight);
	return list.Draw();
}

// Multiplied in single precision: the results must match those of the service.
std::int64_t Scaled(std::int32_t amount, float multiplier) {
	// A float holds whole numbers exactly only up to 16777216, so 16777217 loses its last unit
	// even before the multiplication. Calculating in double could therefore give a different
	// amount.
	return CutToWhole<std::int64_t>(static_cast<float>(amount) * multiplier);
}

} // namespace

std::int64_t RewardsFactory::XpOfWave(std::int32_t xp, const AreaIndex& stage) const {
	return Scaled(xp, difficultyManager.GetXpMultiplier(stage));
}

// Returns null if the stage has no such wave. Coins and experience use separate multipliers.
std::shared_ptr<RewardPack> RewardsFactory::CreateDefaultWaveRewards(const AreaIndex& stage, std::int32_t waveIndex) {
	const WaveData* wave = areasManager.GetWave(stage, waveIndex);
	if (!wave) return nullptr;
	return RewardPackBuilder()
		.WithSoftCurrency(Scaled(wave->coinsPerWave, difficultyManager.GetCoinsMultiplier(stage)))
		.WithXp(XpOfWave(wave->xpPerWave, stage))
		.BuildPack();
}

// Unlike the default wave rewards, the coins come from the economy and only the experience from
// the wave. Returns null for an unknown wave.
std::shared_ptr<RewardPack> RewardsFactory::CreateFarmChestRewards(
	const AreaIndex& stage, std::int32_t waveIndex, const RandomState& seed) {
	const WaveData* wave = areasManager.GetWave(stage, waveIndex);
	if (!wave) return nullptr;
	RewardPackBuilder pack;
	pack.WithSoftCurrency(economy.GetAreaLevelCoinRewards(stage)).WithXp(XpOfWave(wave->xpPerWave, stage));
	// The seed is used only for this roll. The piece itself is created without it.
	if (GetSimpleRoll(seed) < economy.GetFarmChestEquipmentDropChance(stage)) {
		pack.WithEquipment(*equipmentFactory.CreateEquipmentInstanceForArea(stage, RewardSource::BattleFarmReward));
	}
	return pack.BuildPack();
}

std::shared_ptr<RewardPack> RewardsFactory::CreateBossChestRewards(const AreaIndex& stage) {
	const LevelData& level = areasManager.GetAreaData(stage).levels.at(static_cast<std::size_t>(stage.level));
	RewardPackBuilder pack;
	pack.WithSoftCurrency(economy.GetAreaLevelBossCoinRewards(stage));
	pack.WithXp(XpOfWave(level.bossWave.xpPerWave, stage)).WithHardCurrency(1);
	if (const SimpleRewardDraftSpec* specs = level.RewardsAt(stage.difficulty)) {
		for (const RewardSpec& spec : specs->rewards) {
			const EquipmentDraftSpecs* equipmentSpecs = specs->equipmentDraftSpecs ? &*specs->equipmentDraftSpecs
																				   : nullptr;
			// No character or item type specs are passed on. An item in a boss chest therefore has
			// to name its type, and a character reward whose roll succeeds throws. Null means that
			// the roll failed, and such a reward is left out.
			if (auto reward = DraftReward(spec, equipmentSpecs, RewardSource::BattleBossReward, nullptr, nullptr)) {
				pack.AddReward(std::move(reward));
			}
		}
	}
	std::shared_ptr<RewardPack> rewards = pack.BuildPack();
	// Runs on the finished pack, so an adjustment would see the drafted rewards as well.
	rewards->AdjustRewards(remoteConfig.featureFlags());
	return rewards;
}

std::shared_ptr<Reward> RewardsFactory::DraftReward(const RewardSpec& spec, const EquipmentDraftSpecs* equipmentSpecs,
	RewardSource rewardSource, const CharacterDraftSpecs* characterSpecs, const ItemTypeDraftSpecs* itemTypeSpecs) {
	// A probability of 250 succeeds for rolls from 0 to 249, and 0 cannot succeed. The roll comes
	// first, so a failed one draws nothing further.
	if (Random::Range(0, 1000) >= spec.probability) return nullptr;
	// The id starts empty and is set by the steps below. Equipment without specs, or without set
	// weights, still has no id when the missing data is drafted.
	auto reward = std::make_shared<Reward>(spec.rewardType, "", spec.amount);
	if (spec.rewardType == RewardType::Item) {
		DraftItem(*reward, spec, itemTypeSpecs);
	} else if (spec.rewardType == RewardType::Character) {
		DraftCharacter(*reward, characterSpecs);
	} else if (spec.rewardType == RewardType::Equipment && equipmentSpecs) {
		// Each repetition adds metadata, of which the last entry applies.
		for (std::int32_t pass = 0; pass < std::min(spec.amount, MaxDraws); ++pass)
			DraftEquipment(*reward, *equipmentSpecs);
	}
	// Has to stay last, since it completes the reward after the specs have had their say.
	reward->DraftMissingData(economy, &characterFactory, rewardSource);
	return reward;
}

std::shared_ptr<Reward> RewardsFactory::DraftReward(
	const SimpleRewardDraftSpec& specs, std::int32_t index, RewardSource rewardSource) {
	// An index outside the list gives null, just like a failed roll, so the caller cannot tell the
	// two apart.
	if (index < 0 || index >= static_cast<std::int32_t>(specs.rewards.size())) return nullptr;
	return DraftReward(specs.rewards[static_cast<std::size_t>(index)],
		specs.equipmentDraftSpecs ? &*specs.equipmentDraftSpecs : nullptr, rewardSource,
		specs.characterDraftSpecs ? &*specs.characterDraftSpecs : nullptr,
		specs.itemTypeDraftSpecs ? &*specs.itemTypeDraftSpecs : nullptr);
}

void RewardsFactory::DraftItem(Reward& reward, const RewardSpec& spec, const ItemTypeDraftSpecs* specs) {
	// A fixed type wins, and the weights are then ignored.
	if (spec.itemType != ItemType::Undefined) {
		reward.rewardId = NameOf(spec.itemType);
		return;
	}
	if (!specs || specs->itemTypeWeights.empty()) {
		throw InvalidOperationException("Cannot draft item reward without specified item type or item type weights");
	}
	reward.rewardId = NameOf(Draw(specs->itemTypeWeights, &ItemTypeWeight::itemType));
}

// Character id weights take precedence over rarity weights. Specs that are null or have neither
// list throw.
void RewardsFactory::DraftCharacter(Reward& reward, const CharacterDraftSpecs* specs) {
	if (!specs) throw ArgumentException("CharacterDraftSpecs cannot be null when drafting character reward");
	if (!specs->characterIdWeights.empty()) {
		reward.rewardId = Draw(specs->characterIdWeights, &IdWeight::id);
		return;
	}
	if (specs->rarityWeights.empty()) {
		throw InvalidOperationException(
			"Cannot draft character reward without character id weights or specified character id");
	}
	// The rarity is drawn before its characters are looked up. With weights of 1 and 1, each
	// rarity gets half of the draws, whether it has 2 characters or 10.
	const Rarity rarity = Draw(specs->rarityWeights, &RarityWeight::rarity);
	std::vector<std::string> ids;
	for (const auto& [id, character] : characterRepository.characters) {
		if (character->rarity == rarity) ids.push_back(id);
	}
	// A rarity without characters throws instead of being drawn again, so the weights should list
	// only rarities that exist in the repository.
	if (ids.empty()) {
		throw InvalidOperationException(
			Format("No characters found of rarity {0} when drafting character reward", rarity));
	}
	reward.rewardId = Choose(ids);
}

// Each list is optional; an empty one leaves its property to DraftMissingData. The set is stored
// as the reward id, the other properties as metadata. A second call overwrites the id but appends
// further metadata.
void RewardsFactory::DraftEquipment(Reward& reward, const EquipmentDraftSpecs& specs) {
	if (!specs.rankWeights.empty()) {
		reward.AddMetadata(RewardMetadataKey::Rank, ToText(Draw(specs.rankWeights, &RankWeight::rank)));
	}
	if (!specs.rarityWeights.empty()) {
		reward.AddMetadata(RewardMetadataKey::Rarity, NameOf(Draw(specs.rarityWeights, &RarityWeight::rarity)));
	}
	if (!specs.equipmentTypeWeights.empty()) {
		reward.AddMetadata(RewardMetadataKey::EquipmentSlot,
			NameOf(Draw(specs.equipmentTypeWeights, &EquipmentTypeWeight::equipmentType)));
	}
	if (!specs.equipmentSetWeights.empty()) {
		reward.rewardId = NameOf(Draw(specs.equipmentSetWeights, &EquipmentSetWeight::set));
	}
}

std::shared_ptr<RewardPack> RewardsFactory::CreateEquipmentReward(
	const ICharacterEquipmentInstance& equipmentInstance) {
	return RewardPackBuilder().WithEquipment(equipmentInstance).BuildPack();
}

std::shared_ptr<RewardPack> RewardsFactory::CreateCharacterReward(const ICharacterInstance& characterInstance) {
	return RewardPackBuilder().WithCharacter(characterInstance).BuildPack();
}

// Splits the found equipment into pieces to keep and pieces to sell. With 100 coins, one piece
// sold for 30 and one kept, the pack holds the kept piece, 130 coins and the experience.
std::shared_ptr<RewardPack> RewardsFactory::CreateAfkRewards(std::int64_t softCurrency, std::int64_t xp,
	const std::vector<std::string>& equipments,
	const std::function<std::shared_ptr<ICharacterEquipmentInstance>(const std::string& uniqueId)>& equipmentGetter,
	const OrderedSet<std::string>& itemsToSell) {
	RewardPackBuilder pack;
	for (const std::string& uniqueId : equipments) {
		// The getter has to return an instance for every id, because it is dereferenced in both
		// branches.
		const std::shared_ptr<ICharacterEquipmentInstance> equipment = equipmentGetter(uniqueId);
		if (itemsToSell.Contains(uniqueId))
			softCurrency += economy.EquipmentSellPrice(equipment->rank());
		else
			pack.WithEquipment(*equipment);
	}
	// The coins can only be added here, after the loop has added all sale prices to softCurrency.
	return pack.WithSoftCurrency(softCurrency).WithXp(xp).BuildPack();
}

} // namespace critters
