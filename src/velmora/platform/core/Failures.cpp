#include "velmora/platform/core/Failures.h"

#include "velmora/base/text/Format.h"

#include <algorithm>

namespace velmora {

bool IsSuccess(const RawNetworkResponse& response) { return !response.error && response.statusCode / 100 == 2; }

bool IsWebPage(std::string_view body) {
	const std::size_t begin = body.find_first_not_of(" \t\r\n\f\xEF\xBB\xBF"); // a byte order mark, too
	return begin != std::string_view::npos && body[begin] == '<';
}

std::int32_t StatusOfService(const RawNetworkResponse& response) {
	return response.statusCode == 404 && IsWebPage(response) ? 502 : response.statusCode;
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

std::exception_ptr FailureWith(std::string message) { return std::make_exception_ptr(Exception(std::move(message))); }

std::exception_ptr FailureOfStatus(const RawNetworkResponse& response) {
	const auto failure = [&](std::string message) { return FailureWith(std::move(message) + response.doubt()); };
	switch (response.statusCode) {
	case 400: return failure("bad request");
	case 401: return failure("unauthorized");
	case 404: return failure("not found");
	case 500: return failure("internal server error");
	default: return failure(Format("unexpected error: {0}", response.statusCode));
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
