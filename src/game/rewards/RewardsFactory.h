#pragma once

#include "game/rewards/RewardDraftSpecs.h"
#include "game/rewards/RewardPack.h"
#include "velmora/base/Owned.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/random/Random.h"

#include <functional>

namespace critters {

class AreasManager;
class DifficultyManager;
class EquipmentFactory;
class ICharacterEquipmentInstance;
class ICharacterInstance;
class IRemoteConfig;
struct AreaIndex;

// Creates the rewards for battles, chests and offline time, and random rewards from specifications in the game's data.
class RewardsFactory : public Owned {
public:
	// Of critters or relics for one specification, whatever amount the data name.
	static constexpr std::int32_t MaxDraws = 100;

	RewardsFactory(const Economy& economy, AreasManager& areasManager, DifficultyManager& difficultyManager,
		EquipmentFactory& equipmentFactory, const IRemoteConfig& remoteConfig, CharacterRepository& characterRepository,
		ICharacterFactory& characterFactory)
		: economy(economy),
		  areasManager(areasManager),
		  difficultyManager(difficultyManager),
		  equipmentFactory(equipmentFactory),
		  remoteConfig(remoteConfig),
		  characterRepository(characterRepository),
		  characterFactory(characterFactory) {}

	// Returns null if the stage has no such wave.
	std::shared_ptr<RewardPack> CreateDefaultWaveRewards(const AreaIndex& stage, std::int32_t waveIndex);
	// The seed decides whether equipment is dropped, so that service and backend get the same result.
	std::shared_ptr<RewardPack> CreateFarmChestRewards(
		const AreaIndex& stage, std::int32_t waveIndex, const RandomState& seed);
	std::shared_ptr<RewardPack> CreateBossChestRewards(const AreaIndex& stage);

	// Creates one random reward. Returns null if the roll against its probability fails. Specifications that the
	// reward type does not need may be null.
	std::shared_ptr<Reward> DraftReward(const RewardSpec& spec, const EquipmentDraftSpecs* equipmentSpecs,
		RewardSource rewardSource, const CharacterDraftSpecs* characterSpecs, const ItemTypeDraftSpecs* itemTypeSpecs);
	// Also returns null if there is no specification with this index.
	std::shared_ptr<Reward> DraftReward(
		const SimpleRewardDraftSpec& specs, std::int32_t index, RewardSource rewardSource);

	std::shared_ptr<RewardPack> CreateEquipmentReward(const ICharacterEquipmentInstance& equipmentInstance);
	std::shared_ptr<RewardPack> CreateCharacterReward(const ICharacterInstance& characterInstance);

	// Items in itemsToSell are replaced by their price.
	std::shared_ptr<RewardPack> CreateAfkRewards(std::int64_t softCurrency, std::int64_t xp,
		const std::vector<std::string>& equipments,
		const std::function<std::shared_ptr<ICharacterEquipmentInstance>(const std::string& uniqueId)>& equipmentGetter,
		const OrderedSet<std::string>& itemsToSell);

private:
	void DraftItem(Reward& reward, const RewardSpec& spec, const ItemTypeDraftSpecs* specs);
	void DraftCharacter(Reward& reward, const CharacterDraftSpecs* specs);
	void DraftEquipment(Reward& reward, const EquipmentDraftSpecs& specs);
	std::int64_t XpOfWave(std::int32_t xp, const AreaIndex& stage) const;

	const Economy& economy;
	AreasManager& areasManager;
	DifficultyManager& difficultyManager;
	EquipmentFactory& equipmentFactory;
	const IRemoteConfig& remoteConfig;
	CharacterRepository& characterRepository;
	ICharacterFactory& characterFactory;
};

} // namespace critters
