#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/json/Json.h"

namespace velmora {

ENUM(ChatErrorType, Unknown, NetworkError, AuthenticationFailed, PermissionDenied, Throttled, InvalidInput, ServerError,
	NotConnected, InitializationFailed, SerializationFailed, OperationCancelled, InvalidOperation,
	InvalidConfiguration);

// The failure of any chat operation. The context holds details such as room and player id.
class ChatException : public Exception {
public:
	using Context = OrderedMap<std::string, JsonValue>;

	ChatException(
		ChatErrorType errorType, std::string message, std::exception_ptr inner = nullptr, Context context = {})
		: Exception(std::move(message), std::move(inner)), errorType_(errorType), context_(std::move(context)) {}

	const char* typeName() const noexcept override { return "ChatException"; }
	ChatErrorType errorType() const { return errorType_; }
	const Context& context() const { return context_; }
	std::string ToText() const;

private:
	ChatErrorType errorType_;
	Context context_;
};

// Creates a ChatException for a failed Result.
std::exception_ptr ChatFailure(
	ChatErrorType errorType, std::string message, ChatException::Context context, std::exception_ptr inner = nullptr);

} // namespace velmora
