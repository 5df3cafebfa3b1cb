#pragma once

#include "base/Owned.h"
#include "base/collections/OrderedSet.h"
#include "base/random/Random.h"
#include "game/rewards/RewardDraftSpecs.h"
#include "game/rewards/RewardPack.h"

#include <functional>

class AreasManager;
class DifficultyManager;
class EquipmentFactory;
class ICharacterEquipmentInstance;
class ICharacterInstance;
class IRemoteConfig;
struct AreaIndex;

// Builds the packs of battles, chests and time away, and draws the random rewards that balance data describe.
class RewardsFactory : public Owned {
public:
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

	// Null when the stage has no such wave.
	std::shared_ptr<RewardPack> CreateDefaultWaveRewards(const AreaIndex& stage, std::int32_t waveIndex);
	// The seed decides whether equipment drops, so that both layers of a request come to the same pack.
	std::shared_ptr<RewardPack> CreateFarmChestRewards(
		const AreaIndex& stage, std::int32_t waveIndex, const RandomState& seed);
	std::shared_ptr<RewardPack> CreateBossChestRewards(const AreaIndex& stage);

	// One random reward, or null when the roll against its probability fails. Specs may be null where nothing of their
	// kind is drawn.
	std::shared_ptr<Reward> DraftReward(const RewardSpec& spec, const EquipmentDraftSpecs* equipmentSpecs,
		RewardSource rewardSource, const CharacterDraftSpecs* characterSpecs, const ItemTypeDraftSpecs* itemTypeSpecs);
	// Null as well when there is no spec at that place.
	std::shared_ptr<Reward> DraftReward(
		const SimpleRewardDraftSpec& specs, std::int32_t index, RewardSource rewardSource);

	std::shared_ptr<RewardPack> CreateEquipmentReward(const ICharacterEquipmentInstance& equipmentInstance);
	std::shared_ptr<RewardPack> CreateCharacterReward(const ICharacterInstance& characterInstance);

	// Pieces to sell are paid out at once.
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
