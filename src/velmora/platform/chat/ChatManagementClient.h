#pragma once

#include "velmora/platform/chat/IChatManagementClient.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"

namespace velmora {

class IPlatformIdentification;

// The REST client for managing players on the chat auth service, with Basic authentication. Credentials are never
// logged. Several calls may run at once.
class ChatManagementClient : public Owned, public IChatManagementClient {
public:
	ChatManagementClient(ChatManagementOptions options, std::shared_ptr<IPlatformNetworkingInternal> networking,
		const IPlatformIdentification& identification, const std::shared_ptr<IPlatformLogger>& logger);

	Task<Result<>> Register(std::string playerId, std::string password, CancellationToken token) override;
	Task<Result<>> Authorize(std::string playerId, std::vector<std::string> roomIds, std::int32_t expiresAt,
		CancellationToken token) override;
	Task<Result<>> Unauthorize(
		std::string playerId, std::vector<std::string> roomIds, CancellationToken token) override;

	void Dispose() override {}

private:
	// What differs between the three requests.
	struct Operation {
		const char* name;
		const char* routeEnding;
		const char* activity;   // in the message of an unexpected error
		const char* successLog; // with the player's id and the number of rooms
	};

	Task<Result<>> Send(Operation operation, std::string playerId, JsonValue body, CancellationToken token);
	std::string GetBasicAuthHeader() const;

	const std::shared_ptr<IPlatformNetworkingInternal> networking;
	const std::shared_ptr<IPlatformLogger> logger;
	const ChatManagementOptions options;
	const std::string gameId;
	const std::string baseUrl;
};

} // namespace velmora
