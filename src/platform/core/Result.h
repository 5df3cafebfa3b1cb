#pragma once

#include "base/Record.h"

#include <exception>
#include <string>
#include <utility>

namespace Velmora {

// "null", or the type and the message.
std::string TextOf(const std::exception_ptr& exception);
// A text without quotes, True or False, else the JSON.
std::string TextOf(const JsonValue& value);

// The text of any value in messages: its own text, or its JSON.
template<class T>
std::string TextOf(const T& value) {
	if constexpr (requires { std::string(value.ToText()); })
		return value.ToText();
	else if constexpr (std::is_convertible_v<const T&, std::string>)
		return value;
	else
		return ToJson(value);
}

std::string ResultText(bool isSuccessful, const std::exception_ptr& exception, const std::string* value);

// What became of an operation: done with a value, or failed with an exception. A new one is a success with an empty
// value.
template<class T = void>
class Result {
public:
	Result() = default;
	Result(T value) : value_(std::move(value)) {}
	Result(std::exception_ptr exception) : exception_(std::move(exception)), isError(true) {}
	static Result Success(T value) { return Result(std::move(value)); }
	static Result Error(std::exception_ptr exception) { return Result(std::move(exception)); }

	bool IsSuccessful() const { return !isError; }
	const T& value() const { return value_; }
	const std::exception_ptr& exception() const { return exception_; }

	template<class OnSuccess, class OnFailure>
	void Match(OnSuccess&& onSuccess, OnFailure&& onFailure) const {
		if (isError)
			onFailure(exception_);
		else
			onSuccess(value_);
	}
	template<class OnSuccess>
	void IfSuccess(OnSuccess&& onSuccess) const {
		if (!isError) onSuccess(value_);
	}
	template<class OnError>
	void IfError(OnError&& onError) const {
		if (isError) onError(exception_);
	}

	std::string ToText() const {
		const std::string text = isError ? "null" : TextOf(value_);
		return ResultText(!isError, exception_, &text);
	}

private:
	T value_{};
	std::exception_ptr exception_;
	bool isError = false;
};

template<>
class Result<void> {
public:
	Result() = default;
	Result(std::exception_ptr exception) : exception_(std::move(exception)), isError(true) {}
	static Result Success() { return {}; }
	static Result Error(std::exception_ptr exception) { return Result(std::move(exception)); }

	bool IsSuccessful() const { return !isError; }
	const std::exception_ptr& exception() const { return exception_; }

	template<class OnSuccess, class OnFailure>
	void Match(OnSuccess&& onSuccess, OnFailure&& onFailure) const {
		if (isError)
			onFailure(exception_);
		else
			onSuccess();
	}
	template<class OnSuccess>
	void IfSuccess(OnSuccess&& onSuccess) const {
		if (!isError) onSuccess();
	}
	template<class OnError>
	void IfError(OnError&& onError) const {
		if (isError) onError(exception_);
	}

	std::string ToText() const { return ResultText(!isError, exception_, nullptr); }

private:
	std::exception_ptr exception_;
	bool isError = false;
};

} // namespace Velmora
