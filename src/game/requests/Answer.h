#pragma once

#include "game/requests/BaseResponse.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

// Error handling that all requests of backend clients share.

// Logs the exception that is being handled and returns its status code.
std::int32_t CodeOfCurrentFailure();

// For requests that can be answered immediately. The work gets a response with the code Refused. It calls Succeed after
// everything is checked and applied. To refuse the request, it logs the reason and returns.
//
//	const Refusal refuse;
//	return Answer<BaseResponse<std::int64_t>>([&](auto& answer) {
//		if (!CanSell(critterId)) return refuse("...");
//		...
//		dataService.Save();
//		answer.Succeed(price);
//	});
template<class Response, class Work>
Task<Response> Answer(const Work& work) {
	Response answer;
	answer.code = AnswerCode::Refused;
	try {
		work(answer);
	} catch (...) {
		answer.code = CodeOfCurrentFailure();
	}
	return Finished(std::move(answer));
}

// For requests that have to wait. Returns the response of the given task, or an error response if the task throws. If
// the game ends or restarts meanwhile, the caller is never resumed.
template<class Response>
Task<Response> Answer(Task<Response> work) {
	Response answer;
	try {
		co_return co_await work;
	} catch (...) {
		answer.code = CodeOfCurrentFailure();
	}
	if (answer.code == AnswerCode::Cancelled) co_await NextFrame();
	co_return answer;
}

} // namespace critters
