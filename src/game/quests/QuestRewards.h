#pragma once

#include <memory>

class RewardPack;
struct FeatureFlags;
struct QuestData;
struct QuestsConfig;

// What quests pay, as packs of the caller's own. The service and the backend both ask here.

// Where the game has no dungeons, their tickets are paid in coins.
std::shared_ptr<RewardPack> RewardOf(const QuestData& quest, const FeatureFlags& flags);
// For collecting all quests of a day.
std::shared_ptr<RewardPack> FinalRewardOf(const QuestsConfig& config);
