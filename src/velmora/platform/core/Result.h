#pragma once

#include "velmora/base/records/Record.h"

#include <exception>
#include <string>
#include <utility>

namespace velmora {

// "null", or the type and the message.
std::string TextOf(const std::exception_ptr& exception);
// A string without quotes, an empty text for null, True or False, else JSON.
std::string TextOf(const JsonValue& value);

// Any value as text for messages: its own text form if it has one, else JSON.
template<class T>
std::string TextOf(const T& value) {
	if constexpr (requires { std::string(value.ToText()); })
		return value.ToText();
	else if constexpr (std::is_convertible_v<const T&, std::string>)
		return value;
	else if constexpr (requires { value.ShortDebugString(); }) // a protocol-buffers message
		return value.ShortDebugString();
	else if constexpr (std::is_same_v<T, bool>)
		return value ? "True" : "False";
	else
		return ToJson(value);
}

enum class OperationResult : unsigned char { Success, Error };

// The base of Result: success, or failure with an exception. The exception of a failure may be null.
class ResultState {
public:
	bool IsSuccessful() const { return result == OperationResult::Success; }
	const std::exception_ptr& exception() const { return exception_; }

	// Calls onSuccess or onFailure, whichever applies.
	template<class Self, class OnSuccess, class OnFailure>
	void Match(this const Self& self, OnSuccess&& onSuccess, OnFailure&& onFailure) {
		self.IfSuccess(onSuccess);
		self.IfError(onFailure);
	}
	template<class OnError>
	void IfError(OnError&& onError) const {
		if (!IsSuccessful()) onError(exception_);
	}

protected:
	ResultState() = default;
	explicit ResultState(std::exception_ptr exception)
		: exception_(std::move(exception)), result(OperationResult::Error) {}

	std::string ToText(const std::string* value) const;

private:
	std::exception_ptr exception_;
	OperationResult result = OperationResult::Success;
};

// The outcome of an operation: a value, or the exception that it failed with. A default-constructed Result is a success
// with a default value.
template<class T = void>
class Result : public ResultState {
public:
	Result() = default;
	Result(T value) : value_(std::move(value)) {}
	Result(std::exception_ptr exception) : ResultState(std::move(exception)) {}
	static Result Success(T value) { return Result(std::move(value)); }
	static Result Error(std::exception_ptr exception) { return Result(std::move(exception)); }

	const T& value() const { return value_; }

	template<class OnSuccess>
	void IfSuccess(OnSuccess&& onSuccess) const {
		if (IsSuccessful()) onSuccess(value_);
	}

	std::string ToText() const {
		const std::string text = IsSuccessful() ? TextOf(value_) : "null";
		return ResultState::ToText(&text);
	}

private:
	T value_{};
};

template<>
class Result<void> : public ResultState {
public:
	Result() = default;
	Result(std::exception_ptr exception) : ResultState(std::move(exception)) {}
	static Result Success() { return {}; }
	static Result Error(std::exception_ptr exception) { return Result(std::move(exception)); }

	template<class OnSuccess>
	void IfSuccess(OnSuccess&& onSuccess) const {
		if (IsSuccessful()) onSuccess();
	}

	std::string ToText() const { return ResultState::ToText(nullptr); }
};

} // namespace velmora
