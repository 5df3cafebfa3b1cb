#pragma once

#include "velmora/base/Exception.h"

#include <cstdint>

namespace velmora {

// Evaluating the player's audiences failed. Carries the HTTP status, and appends the inner exception's message.
class AudienceException : public Exception {
public:
	AudienceException(std::string message, std::int32_t statusCode, std::exception_ptr inner = nullptr)
		: Exception(std::move(message), std::move(inner)), statusCode_(statusCode) {}

	static AudienceException BadRequest(std::exception_ptr inner = nullptr) { return Of("bad request: ", 400, inner); }
	static AudienceException Unauthorized(std::exception_ptr inner = nullptr) {
		return Of("unauthorized access: ", 401, inner);
	}
	static AudienceException NotFound(std::exception_ptr inner = nullptr) {
		return Of("success on communication, but no entity was found: ", 404, inner);
	}
	static AudienceException InternalServerError(std::exception_ptr inner = nullptr) {
		return Of("internal server error: ", 500, inner);
	}
	static AudienceException Unknown(const std::string& message, std::int32_t statusCode, std::exception_ptr inner) {
		return Of("unknown error: " + message, statusCode, inner);
	}

	std::int32_t statusCode() const { return statusCode_; }
	const char* typeName() const noexcept override { return "AudienceException"; }

private:
	static AudienceException Of(const std::string& prefix, std::int32_t statusCode, const std::exception_ptr& inner) {
		return {inner ? prefix + Describe(inner).message : prefix, statusCode, inner};
	}

	std::int32_t statusCode_;
};

} // namespace velmora
