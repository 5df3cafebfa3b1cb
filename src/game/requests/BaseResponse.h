#pragma once

#include <cstdint>
#include <utility>

namespace critters {

// Status codes of requests.
struct AnswerCode {
	static constexpr std::int32_t Done = 200;
	static constexpr std::int32_t Refused = 400;   // a rule forbids the request
	static constexpr std::int32_t Mismatch = 403;  // a cache refused, or the results of service and backend differ
	static constexpr std::int32_t NotFound = 404;
	static constexpr std::int32_t Cancelled = 499;
	static constexpr std::int32_t Failed = 500;
};

// The response of a backend client: BaseResponse<> has only a status code, BaseResponse<T> also a value. A new response
// counts as an error until Succeed is called.
template<class T = void>
struct BaseResponse;

template<>
struct BaseResponse<void> {
	std::int32_t code = 0;

	bool success() const { return code >= 200 && code <= 299; }
	bool error() const { return !success(); }
	void Succeed() { code = AnswerCode::Done; }
};

template<class T>
struct BaseResponse : BaseResponse<> {
	T value{};

	void Succeed(T result) {
		value = std::move(result);
		code = AnswerCode::Done;
	}
};

} // namespace critters
