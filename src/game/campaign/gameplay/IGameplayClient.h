#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/requests/BaseResponse.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace critters {

struct DefaultBattle;

using BattleBatch = std::vector<std::shared_ptr<DefaultBattle>>;

struct AreaBattlesResponse : BaseResponse<> {
	BattleBatch battlesBatch;
	std::shared_ptr<DefaultBattle> bossBattle;
};

struct BattleResponse : BaseResponse<> {
	std::int32_t progressInLatestArea = 0;
	AreaIndex highestAchievedStage;
};

struct ResetProgressResponse : AreaBattlesResponse {
	std::int32_t progressInLatestArea = 0;
	AreaIndex highestAchievedStage;
};

// The backend of the campaign. It issues battles, and accepts one result for each of them.
class IGameplayClient {
public:
	virtual ~IGameplayClient() = default;

	// FetchAreaBattles returns the first batch and the boss battle of the current stage, FetchBattleBatch each further
	// batch.
	virtual Task<AreaBattlesResponse> FetchAreaBattles(CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<BattleBatch>> FetchBattleBatch(CancellationToken cancellation) = 0;

	virtual Task<BattleResponse> WinBattle(const std::string& battleId, CancellationToken cancellation) = 0;
	// A lost boss battle stays valid and can be repeated.
	virtual Task<BattleResponse> LoseBattle(const std::string& battleId, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> SkipBattles(
		const std::vector<std::string>& battleIds, CancellationToken cancellation) = 0;
	// Returns the critter's unique id.
	virtual Task<BaseResponse<std::string>> CaptureCritter(
		const std::string& battleId, CancellationToken cancellation) = 0;

	// Discards all issued battles and returns new ones.
	virtual Task<ResetProgressResponse> ResetProgress(CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> SetSelectedStage(const AreaIndex& stage, CancellationToken cancellation) = 0;
};

} // namespace critters
