#include "velmora/platform/leaderboards/LeaderboardException.h"

namespace velmora::Leaderboards {

std::exception_ptr LeaderboardException::BadRequest(std::exception_ptr inner) {
	return std::make_exception_ptr(LeaderboardException("bad request", 400, std::move(inner)));
}

std::exception_ptr LeaderboardException::Unauthorized(std::exception_ptr inner) {
	return std::make_exception_ptr(LeaderboardException("unauthorized access", 401, std::move(inner)));
}

std::exception_ptr LeaderboardException::NotFound(std::exception_ptr inner) {
	return std::make_exception_ptr(
		LeaderboardException("success on communication, but no entity was found", 404, std::move(inner)));
}

std::exception_ptr LeaderboardException::InternalServerError(std::exception_ptr inner) {
	return std::make_exception_ptr(LeaderboardException("internal server error", 500, std::move(inner)));
}

std::exception_ptr LeaderboardException::Unknown(
	const std::string& message, std::int32_t statusCode, std::exception_ptr inner) {
	return std::make_exception_ptr(LeaderboardException("unknown error\n" + message, statusCode, std::move(inner)));
}

std::optional<std::int32_t> LeaderboardException::StatusCodeOf(const std::exception_ptr& error) {
	if (!error) return std::nullopt;
	try {
		std::rethrow_exception(error);
	} catch (const LeaderboardException& exception) {
		return exception.statusCode;
	} catch (...) {
		return std::nullopt;
	}
}

} // namespace velmora::Leaderboards
