#pragma once

#include "game/requests/BaseResponse.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

#include <cstdint>
#include <string>

namespace critters {

// The backend for the progress of tutorials.
class ITutorialClient {
public:
	virtual ~ITutorialClient() = default;

	// Returns -1 if the save does not contain the tutorial.
	virtual Task<BaseResponse<std::int8_t>> GetTutorialProgress(
		const std::string& tutorialId, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<bool>> SetTutorialProgress(
		const std::string& tutorialId, std::int8_t step, CancellationToken cancellation) = 0;
	// Refuses values of 0 or less.
	virtual Task<BaseResponse<bool>> SetFarmIntroductionPowerScore(
		std::int32_t powerScore, CancellationToken cancellation) = 0;
	virtual Task<BaseResponse<>> ClaimEvolutionConsumables(CancellationToken cancellation) = 0;
	virtual void CompleteFtue() = 0;
};

} // namespace critters
