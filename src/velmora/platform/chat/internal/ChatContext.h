#pragma once

#include "velmora/platform/chat/internal/ChatEndpoints.h"
#include "velmora/platform/chat/internal/ChatMetrics.h"
#include "velmora/platform/chat/internal/ChatPipeline.h"
#include "velmora/platform/chat/internal/ChatUtils.h"
#include "velmora/platform/chat/mqtt/MqttClient.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"

namespace velmora {

// Shared state of the parts of one chat client: connection, rooms, messaging and history.
struct ChatContext {
	const ChatOptions options;
	const std::shared_ptr<IPlatformNetworkingInternal> networking;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::string gameId;
	const std::string playerId; // the player when the client was built
	const ChatEndpoints endpoints;
	const ChatMetrics metrics;

	const std::shared_ptr<MutedPlayersMiddleware> mutedPlayers = std::make_shared<MutedPlayersMiddleware>(
		logger, gameId, playerId);
	const ChatPipeline pipeline{logger, mutedPlayers, options.middlewares};
	const std::shared_ptr<MqttClient> mqtt = Make<MqttClient>();
	ChatConnectionStatus status = ChatConnectionStatus::Disconnected;
	CancellationSource lifecycle = CancellationSource(); // cancelled by Dispose

	bool isConnected() const { return status == ChatConnectionStatus::Connected; }
	std::string GetTopicFromRoomId(const std::string& roomId) const {
		return ChatUtils::GetTopicFromRoomId(gameId, roomId);
	}
};

} // namespace velmora
