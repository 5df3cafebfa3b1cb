#include "velmora/platform/chat/ChatManagementClient.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/platform/chat/internal/ChatEndpoints.h"
#include "velmora/platform/chat/internal/ChatRequests.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace velmora {

ChatManagementClient::ChatManagementClient(ChatManagementOptions options,
	std::shared_ptr<IPlatformNetworkingInternal> networking, const IPlatformIdentification& identification,
	const std::shared_ptr<IPlatformLogger>& logger)
	: networking(std::move(networking)),
	  logger(logger->WithPrefix("[Chat Metagame]")),
	  options(std::move(options)),
	  gameId(identification.projectId()),
	  baseUrl(this->options.chatAuthBaseUrl.value_or(
		  ChatEndpoints::Resolve(identification.environment()).chatAuthBaseUrl)) {}

Task<Result<>> ChatManagementClient::Register(std::string playerId, std::string password, CancellationToken token) {
	constexpr Operation Registration{
		"Register", "/register", "registration", "ChatManagementClient: Player {0} successfully registered"};
	JsonValue body;
	body["password"] = std::move(password);
	return Send(Registration, std::move(playerId), std::move(body), std::move(token));
}

Task<Result<>> ChatManagementClient::Authorize(
	std::string playerId, std::vector<std::string> roomIds, std::int32_t expiresAt, CancellationToken token) {
	constexpr Operation Authorization{"Authorize", "/authorize", "authorization",
		"ChatManagementClient: Player {0} successfully authorized for {1} room(s)"};
	JsonValue body;
	body["rooms"] = ToJsonValue(roomIds);
	body["expiresAt"] = expiresAt;
	return Send(Authorization, std::move(playerId), std::move(body), std::move(token));
}

Task<Result<>> ChatManagementClient::Unauthorize(
	std::string playerId, std::vector<std::string> roomIds, CancellationToken token) {
	constexpr Operation Withdrawal{"Unauthorize", "/unauthorize", "unauthorization",
		"ChatManagementClient: Player {0} successfully unauthorized from {1} room(s)"};
	JsonValue body;
	body["rooms"] = ToJsonValue(roomIds);
	return Send(Withdrawal, std::move(playerId), std::move(body), std::move(token));
}

Task<Result<>> ChatManagementClient::Send(
	Operation operation, std::string playerId, JsonValue body, CancellationToken token) {
	if (const auto problem = CheckAuthRequest(baseUrl, playerId, operation.name)) co_return problem;
	const JsonValue* rooms = body.Find("rooms");
	ChatException::Context context{{"operation", operation.name}, {"playerId", playerId}};
	try {
		const std::string url = PlayerRouteUrl(baseUrl, gameId, playerId, operation.routeEnding);
		const HttpFields headers{{"Authorization", "Basic " + GetBasicAuthHeader()}};
		const auto response = co_await networking
								  ->SendRequestAsync<JsonValue>({.method = HTTPMethod::Put,
									  .url = url,
									  .body = body,
									  .headers = headers,
									  .resource = PlayerRouteUrl(baseUrl, gameId, playerId, "")})
								  .Wait(token);
		if (!IsAuthFailure(response)) {
			logger->LogInfo(operation.successLog, {}, {playerId, rooms ? rooms->size() : 0});
			co_return Result<>::Success();
		}
		context.Set("statusCode", response.statusCode);
		context.Set("url", url);
		if (rooms) context.Set("rooms", rooms->size());
		co_return ChatFailure(
			ChatErrorType::NetworkError, Format("{0} failed: {1}", operation.name, FailureReason(response)), context);
	} catch (const Cancelled&) {
		if (!rooms) context.Remove("playerId"); // registration errors carry no player id
		co_return ChatFailure(ChatErrorType::OperationCancelled, Format("{0} was cancelled", operation.name), context);
	} catch (const std::exception& failure) {
		logger->LogError(Format("ChatManagementClient: {0} error - {1}", operation.name, failure.what()));
		co_return ChatFailure(ChatErrorType::Unknown,
			Format("An unexpected error occurred during {0}", operation.activity), context, std::current_exception());
	}
}

std::string ChatManagementClient::GetBasicAuthHeader() const {
	return ToBase64(options.serviceUsername + ":" + options.servicePassword);
}

} // namespace velmora
