#pragma once

#include "game/logging/AppLogger.h"

namespace critters {

// Logs why a backend client refuses a request. It stores the name of the function that creates it, so the log contains
// the operation even if the reason is found in a lambda or helper function.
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
	// Prefixes the message with the name of the operation.
	void Named(const std::string& reason, int line = __builtin_LINE()) const {
		AppLogger::Error(operation + (": " + reason), operation, line);
	}

private:
	const char* operation;
};

} // namespace critters
