#pragma once

#include "base/Exception.h"

#include <cstdint>

namespace Velmora::Leaderboards {

// What a failed leaderboard result carries. Callers tell the cases apart by the status code.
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

	// Absent for errors of another kind.
	static std::optional<std::int32_t> StatusCodeOf(const std::exception_ptr& error);

	std::int32_t statusCode; // the HTTP status; 0 when no response came, -2 after a time-out
};

} // namespace Velmora::Leaderboards
