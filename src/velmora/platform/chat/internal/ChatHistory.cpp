/*
 * Requests a room's past messages over HTTP and turns the response into chat messages.
 * FetchChatHistory checks its input, builds the URL and query, and awaits the request. ReadHistory
 * then sorts out the failed responses and passes the entries to PassingMessages, which runs them
 * through the middlewares of the shared pipeline. The failures handled here reach the caller as a
 * ChatFailure whose type tells the cause.
 */
#include "velmora/platform/chat/internal/ChatHistory.h"

#include "velmora/platform/chat/internal/ChatMessage.h"
#include "velmora/platform/chat/internal/ChatRequests.h"
#include "velmora/platform/core/Failures.h"
#include "velmora/platform/core/networking/PercentEncoding.h"

namespace velmora {

namespace {

using Entries = std::vector<MessageV2Response>;

// The slashes in a room id stay; its other characters are URL-encoded, so that they cannot change the route.
std::string HistoryUrl(const ChatContext& chat, const std::string& roomId) {
	// Splitting comes before encoding, so the slashes remain separators while a segment such as
	// "b?c" becomes "b%3Fc" and cannot start a query.
	std::vector<std::string> segments = Split(chat.GetTopicFromRoomId(roomId), "/");
	for (std::string& segment : segments) segment = PathSegment(segment);
	return EnsureHttps(chat.endpoints.historyBaseUrl) + "/v2/history/" + Join(segments, "/");
}

// Keeps the order of the response. Dropped entries are only logged, so the caller can get fewer
// messages than the limit: 50 entries with 3 dropped give 47.
ChatMessageList PassingMessages(const ChatContext& chat, const Entries& entries) {
	ChatMessageList messages;
	for (const MessageV2Response& entry : entries) {
		ChatMessagePtr message = std::make_shared<ChatMessage>(entry);
		// A middleware may put another message in place of this one, and the list then gets the
		// replacement.
		if (chat.pipeline.ProcessThroughMiddlewares(message))
			messages.push_back(std::move(message));
		else
			chat.logger->LogDebug("Historical message from '" + message->playerId() + "' was filtered out");
	}
	return messages;
}

Result<ChatMessageList> ReadHistory(const ChatContext& chat, const PlatformNetworkResponse<Entries>& response,
	const std::string& roomId, const std::string& url) {
	// The request error is checked before the deserialization error, so that the caller learns the
	// status code even if the body could not be read either.
	if (const auto& error = response.error) {
		chat.logger->LogError("Failed to retrieve message history: {0} | StatusCode: {1} | Items: {2} | URL: {3}", {},
			{error->message, response.statusCode, response.data ? response.data->size() : 0, url});
		return ChatFailure(ChatErrorType::NetworkError, "Failed to retrieve message history: " + error->message,
			{{"roomId", roomId}, {"statusCode", response.statusCode}, {"url", url}});
	}
	if (const auto& failure = response.deserializationException) {
		chat.logger->LogError("Failed to deserialize history response: " + MessageOfFailure(failure));
		return ChatFailure(ChatErrorType::SerializationFailed, "Failed to deserialize message history response",
			{{"roomId", roomId}}, failure);
	}
	try {
		// Thrown to share the handling below. An empty list is different: it is a success without
		// messages.
		if (!response.data) throw FormatException("The response holds no list.");
		return PassingMessages(chat, *response.data);
	} catch (const std::exception& failure) {
		chat.logger->LogError(Format("Unexpected error processing message history - {0}", failure.what()));
		return ChatFailure(ChatErrorType::Unknown, "An unexpected error occurred while processing message history",
			{{"operation", "GetMessageHistory.Callback"}, {"roomId", roomId}}, std::current_exception());
	}
}

} // namespace

Task<Result<ChatMessageList>> FetchChatHistory(std::shared_ptr<ChatContext> chat, std::string roomId,
	std::string username, std::int32_t limit, std::optional<std::int64_t> from, CancellationToken token) {
	if (chat->endpoints.historyBaseUrl.empty())
		co_return ChatFailure(ChatErrorType::InvalidConfiguration, "HistoryBaseUrl is not configured",
			{{"operation", "GetMessageHistory"}});
	// Encoding does not change dots, and URL handling resolves "." and ".." as path steps. A room
	// id like "a/../b" would therefore lead to another route, so it is refused before a URL is
	// built.
	if (std::ranges::any_of(Split(roomId, "/"), IsDotSegment))
		co_return ChatFailure(ChatErrorType::InvalidInput, "Room ID is not valid",
			{{"operation", "GetMessageHistory"}, {"roomId", roomId}});
	try {
		const std::string url = HistoryUrl(*chat, roomId);
		HttpFields query{{"limit", ToText(limit)}, {"userid", PercentEncoded(username)}};
		// Without a start time the parameter is left out, not sent as zero.
		if (from) query.Add("from", ToText(*from));
		// Disposing the client cancels the request just as the caller's token does.
		const CancellationSource linked({token, chat->lifecycle.token()});
		const auto response = co_await chat->networking->SendRequestAsync<Entries>(HTTPMethod::Get, url, {}, {}, query)
								  .Wait(linked.token());
		co_return ReadHistory(*chat, response, roomId, url);
	} catch (const Cancelled&) {
		// Cancellation has its own error type and is not logged as an error, so callers can tell
		// it from a real failure.
		co_return ChatFailure(ChatErrorType::OperationCancelled, "History request was cancelled", {{"roomId", roomId}});
	} catch (const std::exception& failure) {
		chat->logger->LogError(Format("Unexpected error retrieving message history - {0}", failure.what()));
		co_return ChatFailure(ChatErrorType::Unknown, "An unexpected error occurred while retrieving message history",
			{{"roomId", roomId}}, std::current_exception());
	}
}

} // namespace velmora
