#pragma once

#include "base/Enum.h"
#include "engine/injection/ProcessWide.h"

#include <chrono>
#include <string>

namespace Velmora {

ENUM(KorvaneClientState, Inited, Connecting, Connected, Disconnecting, Unknown);
ENUM(TransportEvent, Connected = 1, ConnectError, ReconnectFailed, Disconnected, Kicked, ConnectionLost, ProtocolError);
// The names become the codes of errors.
ENUM(TransportResult, Ok = 0, Timeout = -2, InvalidJson = -3, InvalidArgument = -4, NotConnected = -5, Reset = -6,
	ServerError = -12);

struct TransportOptions {
	// Even without it, only the loopback is reached in the clear.
	bool enableTls = false;
	// The authorities that the server's certificate must come from; empty for those of the system.
	std::string caFile = {};
	bool enableReconnect = false;
	std::int32_t connectionTimeout = 0; // seconds; 0 or less for the transport's own
	// Doubled after each failed attempt; so all eight together cover about half a minute.
	std::chrono::milliseconds firstReconnectDelay{100};

	// Sent in the handshake.
	std::string platform = {};
	std::string buildNumber = {};
	std::string version = {};
};

// What a transport reports, on its own thread.
class ITransportListener {
public:
	virtual ~ITransportListener() = default;
	virtual void OnEvent(TransportEvent event, std::string error, std::string description) = 0;
	virtual void OnPush(std::string route, std::string body) = 0;
	virtual void OnResponse(std::uint32_t requestId, std::string body) = 0;
	// Only ServerError has a body.
	virtual void OnRequestError(std::uint32_t requestId, TransportResult result, std::string body) = 0;
};

// One client's link to a game server: bytes only. May be used from any thread. Nothing is reported after its end.
class IGameServerTransport {
public:
	virtual ~IGameServerTransport() = default;
	// The outcome follows as an event. The options are a JSON object, or empty.
	virtual TransportResult Connect(std::string host, std::int32_t port, std::string handshakeOptions) = 0;
	virtual void Disconnect() = 0;
	// With Ok, exactly one response or error follows. The timeout is in seconds; -1 takes the transport's own.
	virtual TransportResult Request(
		std::string route, std::string body, std::uint32_t requestId, std::int32_t timeout) = 0;
	virtual KorvaneClientState state() const = 0;
	// As the server named it in the latest handshake.
	virtual std::string serializer() const = 0;
};

// The networking below the game-server client.
class IGameServerLibrary : public ProcessWide<IGameServerLibrary> {
public:
	virtual ~IGameServerLibrary() = default;
	// WebSocket over TLS.
	static std::shared_ptr<IGameServerLibrary> MakeDefault();

	// Empty on failure.
	virtual std::unique_ptr<IGameServerTransport> CreateClient(
		TransportOptions options, std::shared_ptr<ITransportListener> listener) = 0;
};

} // namespace Velmora
