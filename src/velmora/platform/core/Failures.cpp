#include "velmora/platform/core/Failures.h"

#include "velmora/base/text/Format.h"

#include <algorithm>

namespace velmora {

bool IsSuccess(const RawNetworkResponse& response) { return !response.error && response.statusCode / 100 == 2; }

bool IsWebPage(std::string_view body) {
	const std::size_t begin = body.find_first_not_of(" \t\r\n\f\xEF\xBB\xBF"); // a byte order mark, too
	return begin != std::string_view::npos && body[begin] == '<';
}

bool IsRefusal(const RawNetworkResponse& response) {
	// After a sign-in, the service may accept what it has refused as unauthorized.
	constexpr std::int32_t temporary[] = {401, 408, 429};
	return response.statusCode / 100 == 4 && !std::ranges::count(temporary, response.statusCode) &&
		!IsWebPage(response);
}

bool IsRefusal(const std::exception_ptr& failure) {
	try {
		if (failure) std::rethrow_exception(failure);
	} catch (const RefusedException&) {
		return true;
	} catch (...) {
	}
	return false;
}

bool IsDoneAlready(const RawNetworkResponse& response, const std::vector<std::int32_t>& refusals) {
	return response.isRepeated && std::ranges::count(refusals, response.statusCode) > 0;
}

std::exception_ptr FailureWith(std::string message) { return std::make_exception_ptr(Exception(std::move(message))); }

std::exception_ptr FailureOfStatus(std::int32_t statusCode) {
	switch (statusCode) {
	case 400: return FailureWith("bad request");
	case 401: return FailureWith("unauthorized");
	case 404: return FailureWith("not found");
	case 500: return FailureWith("internal server error");
	default: return FailureWith(Format("unexpected error: {0}", statusCode));
	}
}

std::string MessageOfFailure(const std::exception_ptr& failure) {
	try {
		if (failure) std::rethrow_exception(failure);
	} catch (const std::exception& fault) {
		return fault.what();
	}
	return {};
}

} // namespace velmora
