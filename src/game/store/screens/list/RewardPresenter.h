#pragma once

#include "game/store/screens/list/ProductPresentationArgs.h"
#include "velmora/base/Owned.h"

namespace critters {

class CharacterRepository;
class EquipmentInfoManager;
class IconCacheProvider;

// Determines the images, stars and colours with which the list store shows a reward.
class RewardPresenter final : public Owned {
public:
	RewardPresenter(const EquipmentInfoManager& equipmentInfoManager, const CharacterRepository& characterRepository)
		: equipmentInfoManager(equipmentInfoManager), characterRepository(characterRepository) {}

	// The images belong to the icon cache.
	RewardPresentationArgs GetRewardArgs(const std::shared_ptr<Reward>& reward, IconCacheProvider& icons) const;

private:
	Rarity GetRewardRarity(const Reward& reward) const;

	const EquipmentInfoManager& equipmentInfoManager;
	const CharacterRepository& characterRepository;
};

} // namespace critters
