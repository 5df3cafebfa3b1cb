#pragma once

#include "game/dungeons/DungeonLevelId.h"
#include "game/requests/BaseResponse.h"
#include "velmora/base/time/TimeSpan.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace critters {

class RewardPack;

// The backend of the dungeons. A party has one unique id per slot; an empty slot has an empty id.
class IDungeonClient {
public:
	using WaveRewards = std::vector<std::shared_ptr<RewardPack>>;

	virtual ~IDungeonClient() = default;

	// Answers with the rewards of each wave. The player must hold the entry fee, but does not pay it yet.
	virtual Task<BaseResponse<WaveRewards>> StartDungeon(
		const DungeonLevelId& run, const std::vector<std::string>& party, CancellationToken cancellation) = 0;
	// Pays out the run that was started last; it can be claimed once. Answers with the stable hash of all its rewards,
	// by which both sides can compare them.
	virtual Task<BaseResponse<std::int32_t>> ClaimDungeonVictory(
		const DungeonLevelId& run, TimeSpan completionTime, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<std::shared_ptr<RewardPack>>> SweepLastDungeon(
		const std::string& dungeonId, const std::vector<std::string>& party, CancellationToken cancellation) = 0;
};

} // namespace critters
