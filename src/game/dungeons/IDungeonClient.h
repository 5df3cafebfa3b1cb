#pragma once

#include "base/time/TimeSpan.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/dungeons/DungeonLevelId.h"
#include "game/requests/BaseResponse.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class RewardPack;

// The backend of the dungeons. A party is unique ids by slot, with empty texts for empty slots.
class IDungeonClient {
public:
	using WaveRewards = std::vector<std::shared_ptr<RewardPack>>;

	virtual ~IDungeonClient() = default;

	// Answers with what each wave will give. The entry fee must be there but is not taken yet.
	virtual Task<BaseResponse<WaveRewards>> StartDungeon(
		const DungeonLevelId& run, const std::vector<std::string>& party, CancellationToken cancellation) = 0;
	// For the run started last, once. Answers with the stable hash of all its rewards.
	virtual Task<BaseResponse<std::int32_t>> ClaimDungeonVictory(
		const DungeonLevelId& run, TimeSpan completionTime, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<std::shared_ptr<RewardPack>>> SweepLastDungeon(
		const std::string& dungeonId, const std::vector<std::string>& party, CancellationToken cancellation) = 0;
};
