#pragma once

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/campaign/AreaIndex.h"
#include "game/requests/BaseResponse.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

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

// The backend of the campaign. It hands out battles and accepts results only for those, each once.
class IGameplayClient {
public:
	virtual ~IGameplayClient() = default;

	// The first batch of the current stage with its boss, and each further batch.
	virtual Task<AreaBattlesResponse> FetchAreaBattles(CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<BattleBatch>> FetchBattleBatch(CancellationToken cancellation) = 0;

	virtual Task<BattleResponse> WinBattle(const std::string& battleId, CancellationToken cancellation) = 0;
	// A lost boss battle can be fought again.
	virtual Task<BattleResponse> LoseBattle(const std::string& battleId, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> SkipBattles(
		const std::vector<std::string>& battleIds, CancellationToken cancellation) = 0;
	// Answers with the critter's unique id.
	virtual Task<BaseResponse<std::string>> CaptureCritter(
		const std::string& battleId, CancellationToken cancellation) = 0;

	// Forgets every battle handed out, and draws new ones.
	virtual Task<ResetProgressResponse> ResetProgress(CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> SetSelectedStage(const AreaIndex& stage, CancellationToken cancellation) = 0;
};
