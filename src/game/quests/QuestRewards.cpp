/*
 * Builds the packs to pay out from the configured ones, copying first so that the configuration
 * stays unchanged.
 */
#include "game/quests/QuestRewards.h"

#include "game/data/FeatureFlags.h"
#include "game/quests/QuestData.h"
#include "game/quests/QuestsRepository.h"
#include "game/rewards/RewardPack.h"

namespace critters {

namespace {

// A missing pack becomes an empty one, so callers can use the result without a null check.
std::shared_ptr<RewardPack> CopyOf(const std::shared_ptr<RewardPack>& pack) {
	return pack ? pack->Clone() : std::make_shared<RewardPack>();
}

} // namespace

std::shared_ptr<RewardPack> RewardOf(const QuestData& quest, const FeatureFlags& flags) {
	const auto pack = CopyOf(quest.rewardPack);
	return flags.improvedCollectionFtue ? pack : pack->WithoutDungeonTickets();
}

std::shared_ptr<RewardPack> FinalRewardOf(const QuestsConfig& config) { return CopyOf(config.completionRewards); }

} // namespace critters
