/*
 * Sends the player's password to the auth service and turns the outcome into a Result. Invalid
 * arguments are returned as a failure before anything is sent, a response goes through Classify,
 * and a cancellation or another exception during the request becomes a failure as well.
 */
#include "velmora/platform/chat/internal/ChatRegistration.h"

#include "velmora/platform/chat/internal/ChatRequests.h"

namespace velmora {

namespace {

constexpr const char* Operation = "AutoRegisterUser";
constexpr std::int32_t NoResponse = 0;
constexpr std::int32_t Conflict = 409;

Result<> Classify(
	const RawNetworkResponse& response, const std::string& playerId, const std::string& url, IPlatformLogger& logger) {
	ChatException::Context context{
		{"operation", Operation}, {"playerId", playerId}, {"statusCode", response.statusCode}, {"url", url}};
	// Has to come first: a status 0 without an error would pass the checks below and be reported
	// as a success. When there is no message, the log says "Unknown", the context "null" and the
	// failure "Server not responding".
	if (response.statusCode == NoResponse) {
		logger.LogError(
			"Network error during registration. URL: " + url + ", Error: " + ErrorMessageOr(response, "Unknown"));
		context.Set("error", ErrorMessageOr(response, "null"));
		return ChatFailure(ChatErrorType::NetworkError,
			"Network error during registration: " + ErrorMessageOr(response, "Server not responding"), context);
	}
	// Must precede IsAuthFailure, which counts 409 among the 4xx failures.
	if (response.statusCode == Conflict) {
		logger.LogInfo("Player " + playerId + " already registered");
		return Result<>::Success();
	}
	if (IsAuthFailure(response)) {
		logger.LogError(
			"Registration failed with status {0}: {1}", {}, {response.statusCode, ErrorMessageOr(response, "")});
		return ChatFailure(ChatErrorType::NetworkError, "Register failed: " + FailureReason(response), context);
	}
	logger.LogInfo("Player " + playerId + " successfully registered");
	return Result<>::Success();
}

} // namespace

Task<Result<>> AutoRegisterUser(
	std::shared_ptr<ChatContext> chat, std::string playerId, std::string password, CancellationToken token) {
	// Refers into the context, which this coroutine's own shared pointer keeps alive across the
	// wait.
	const std::string& baseUrl = chat->endpoints.chatAuthBaseUrl;
	if (const auto problem = CheckAuthRequest(baseUrl, playerId, Operation)) co_return problem;
	try {
		const std::string url = PlayerRouteUrl(baseUrl, chat->gameId, playerId, "/register");
		JsonValue body;
		body["password"] = password;
		const auto response = co_await chat->networking->SendRequestAsync<JsonValue>(HTTPMethod::Put, url, {}, body)
								  .Wait(token);
		co_return Classify(response, playerId, url, *chat->logger);
	} catch (const Cancelled&) {
		// Kept apart from the other exceptions: a cancellation has its own error type and is not
		// logged as an error.
		co_return ChatFailure(ChatErrorType::OperationCancelled, "Register was cancelled", {{"operation", Operation}});
	} catch (const std::exception& failure) {
		chat->logger->LogError(Format("Register error - {0}", failure.what()));
		co_return ChatFailure(ChatErrorType::Unknown, "An unexpected error occurred during registration",
			{{"operation", Operation}, {"playerId", playerId}}, std::current_exception());
	}
}

} // namespace velmora
