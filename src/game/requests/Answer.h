#pragma once

#include "engine/tasks/Waits.h"
#include "game/requests/BaseResponse.h"

// The frame of every answer of a backend client.

// Logs a failure. Call it while the exception is being handled.
std::int32_t CodeOfCurrentFailure();

// For requests that the save answers at once. The work gets a refused answer; once everything is checked and applied,
// it calls Succeed. To refuse, it logs why and returns.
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

// For requests that have to wait: the task makes the answer, and this one answers when it fails. When the game ends or
// starts anew meanwhile, nobody is answered any more.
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
