#pragma once

#include "game/logging/AppLogger.h"

// Logs why a backend client refuses a request. It remembers the function in which it was made, so the log names the
// operation even when the reason is found in a lambda or a helper.
//
//	const Refusal refuse;
//	return Answer<BaseResponse<>>([&](auto& answer) {
//		if (IsBlank(id)) return refuse("The id is empty");
class Refusal {
public:
	explicit Refusal(const char* operation = __builtin_FUNCTION()) : operation(operation) {}

	void operator()(std::string_view reason, int line = __builtin_LINE()) const {
		AppLogger::Error(reason, operation, line);
	}
	// For the many messages that begin with the operation's name.
	void Named(const std::string& reason, int line = __builtin_LINE()) const {
		AppLogger::Error(operation + (": " + reason), operation, line);
	}

private:
	const char* operation;
};
