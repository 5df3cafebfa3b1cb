#include "velmora/platform/chat/ChatException.h"

#include "velmora/platform/core/Result.h"

namespace velmora {

std::string ChatException::ToText() const {
	std::string text = Format("ChatException [{0}]: {1}", errorType_, message());
	std::vector<std::string> entries;
	for (const auto& [key, value] : context_) entries.push_back(Format("[{0}, {1}]", key, TextOf(value)));
	if (!entries.empty()) text += " | Context: " + Join(entries, ", ");
	if (inner()) text += " | InnerException: " + Describe(inner()).message;
	return text;
}

std::exception_ptr ChatFailure(
	ChatErrorType errorType, std::string message, ChatException::Context context, std::exception_ptr inner) {
	return std::make_exception_ptr(ChatException(errorType, std::move(message), std::move(inner), std::move(context)));
}

} // namespace velmora
