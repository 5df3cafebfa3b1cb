#pragma once

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/requests/BaseResponse.h"

#include <cstdint>
#include <string>

// The backend of the tutorials.
class ITutorialClient {
public:
	virtual ~ITutorialClient() = default;

	// -1 for a tutorial that the save does not know.
	virtual Task<BaseResponse<std::int8_t>> GetTutorialProgress(
		const std::string& tutorialId, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<bool>> SetTutorialProgress(
		const std::string& tutorialId, std::int8_t step, CancellationToken cancellation) = 0;
	// Refused unless above 0.
	virtual Task<BaseResponse<bool>> SetFarmIntroductionPowerScore(
		std::int32_t powerScore, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> ClaimEvolutionConsumables(CancellationToken cancellation) = 0;
	virtual void CompleteFtue() = 0;
};
