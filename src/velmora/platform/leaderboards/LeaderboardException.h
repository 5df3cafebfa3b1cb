#pragma once

#include "velmora/base/Exception.h"

#include <cstdint>

namespace velmora::Leaderboards {

// The error of a failed leaderboard operation. Use the status code to distinguish the cases.
class LeaderboardException : public Exception {
public:
	LeaderboardException(std::string message, std::int32_t statusCode, std::exception_ptr inner = nullptr)
		: Exception(std::move(message), std::move(inner)), statusCode(statusCode) {}
	const char* typeName() const noexcept override { return "LeaderboardException"; }

	static std::exception_ptr BadRequest(std::exception_ptr inner = nullptr);
	static std::exception_ptr Unauthorized(std::exception_ptr inner = nullptr);
	static std::exception_ptr NotFound(std::exception_ptr inner = nullptr);
	static std::exception_ptr InternalServerError(std::exception_ptr inner = nullptr);
	static std::exception_ptr Unknown(
		const std::string& message, std::int32_t statusCode, std::exception_ptr inner = nullptr);

	// Empty for other exceptions.
	static std::optional<std::int32_t> StatusCodeOf(const std::exception_ptr& error);

	std::int32_t statusCode; // the HTTP status, 0 without a response, -2 after a timeout
};

} // namespace velmora::Leaderboards
