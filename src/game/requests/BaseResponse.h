#pragma once

#include <cstdint>
#include <utility>

// How a request went.
struct AnswerCode {
	static constexpr std::int32_t Done = 200;
	static constexpr std::int32_t Refused = 400;   // a rule forbids it
	static constexpr std::int32_t Mismatch = 403;  // a cache refuses, or the backend's result is not the service's
	static constexpr std::int32_t NotFound = 404;
	static constexpr std::int32_t Cancelled = 499;
	static constexpr std::int32_t Failed = 500;
};

// A backend client's answer: BaseResponse<> for the code alone, BaseResponse<T> with a value. A fresh one counts as an
// error.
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
