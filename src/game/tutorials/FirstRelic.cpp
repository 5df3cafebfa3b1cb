/*
 * Builds a reward pack with a single item, a common weapon of FirstRelicSet at rank 0.
 */
#include "game/tutorials/FirstRelic.h"

#include "game/equipment/EquipmentType.h"
#include "game/rewards/RewardPackBuilder.h"
#include "game/rules/Rarity.h"
#include "game/rules/RewardSource.h"

namespace critters {

std::shared_ptr<RewardPack> CreateFirstRelic(const Economy& economy) {
	// The set's name goes to the constructor, whereas rank, rarity and slot follow as metadata in
	// text form.
	const auto weapon = std::make_shared<Reward>(RewardType::Equipment, NameOf(FirstRelicSet), 1);
	weapon->AddMetadata(RewardMetadataKey::Rank, "0");
	weapon->AddMetadata(RewardMetadataKey::Rarity, NameOf(Rarity::Common));
	weapon->AddMetadata(RewardMetadataKey::EquipmentSlot, NameOf(EquipmentType::Weapon));
	weapon->DraftMissingData(economy, nullptr, RewardSource::BattleBossReward);
	RewardPackBuilder pack;
	pack.AddReward(weapon);
	return pack.BuildPack();
}

} // namespace critters
