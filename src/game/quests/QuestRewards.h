#pragma once

#include <memory>

namespace critters {

class RewardPack;
struct FeatureFlags;
struct QuestData;
struct QuestsConfig;

// The rewards of the quests, as new packs that the caller may change. Used by both the service and the backend.

// Dungeon tickets are replaced by coins while the game has no dungeons.
std::shared_ptr<RewardPack> RewardOf(const QuestData& quest, const FeatureFlags& flags);
// The reward for collecting all quests of a day.
std::shared_ptr<RewardPack> FinalRewardOf(const QuestsConfig& config);

} // namespace critters
