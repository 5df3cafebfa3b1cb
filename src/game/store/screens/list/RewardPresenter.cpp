/*
 * Translates a Reward into the values that a reward card draws. The rarity is looked up first
 * because it colours the frame for all types and also sets the stars of a character. The switch
 * then adds what only one type has, and other types keep the defaults of RewardPresentationArgs,
 * such as zero stars.
 */
#include "game/store/screens/list/RewardPresenter.h"

#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/Gender.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/rules/Rarity.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/wallet/ItemType.h"

namespace critters {

RewardPresentationArgs RewardPresenter::GetRewardArgs(
	const std::shared_ptr<Reward>& reward, IconCacheProvider& icons) const {
	const Rarity rarity = GetRewardRarity(*reward);
	RewardPresentationArgs args;
	args.reward = reward;
	args.frameColor = ToColor(rarity);
	if (const auto icon = reward->GetIcon(reward->rewardAmount, &equipmentInfoManager, &characterRepository))
		args.rewardSpriteProvider = icons.GetIcon(*icon);

	switch (reward->rewardType) {
	// Ranks start at zero, so rank 0 gives one star.
	case RewardType::Item: args.stars = GetRank(reward->ParseAsItemType()) + 1; break;
	case RewardType::Equipment:
		args.stars = reward->GetRank() + 1;
		args.additionalSpriteProvider = icons.GetSetIcon(reward->GetSetEffect());
		args.setColor = equipmentInfoManager.GetSetColor(reward->GetSetEffect());
		break;
	case RewardType::Character:
		args.stars = StartingRank(rarity) + 1;
		// Replaces the general icon set above with the baby sprite.
		args.rewardSpriteProvider = icons.GetIcon(characterRepository.Item(reward->rewardId).babySprite);
		// A gender without a sprite leaves the additional image empty.
		if (const auto gender = GetSprite(Parse<Gender>(reward->GetGender())))
			args.additionalSpriteProvider = icons.GetIcon(*gender);
		break;
	default: break;
	}
	return args;
}

Rarity RewardPresenter::GetRewardRarity(const Reward& reward) const {
	switch (reward.rewardType) {
	case RewardType::Item: return ToRarity(reward.ParseAsItemType());
	case RewardType::Equipment: return reward.GetRarity();
	case RewardType::Character: return characterRepository.Item(reward.rewardId).rarity;
	default: return Rarity::Common;
	}
}

} // namespace critters
