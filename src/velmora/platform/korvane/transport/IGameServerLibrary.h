#pragma once

#include "velmora/base/Enum.h"
#include "velmora/engine/injection/ProcessWide.h"

#include <chrono>
#include <string>

namespace velmora {

ENUM(KorvaneClientState, Inited, Connecting, Connected, Disconnecting, Unknown);
ENUM(TransportEvent, Connected = 1, ConnectError, ReconnectFailed, Disconnected, Kicked, ConnectionLost, ProtocolError);
// The names are used as error codes.
ENUM(TransportResult, Ok = 0, Timeout = -2, InvalidJson = -3, InvalidArgument = -4, NotConnected = -5, Reset = -6,
	ServerError = -12);

struct TransportOptions {
	// Unencrypted connections are only allowed to the local machine (loopback).
	bool enableTls = false;
	// Trusted CA certificates. Empty: those of the operating system.
	std::string caFile = {};
	bool enableReconnect = false;
	std::int32_t connectionTimeout = 0; // seconds; 0 or less for the transport's own
	// Exponential backoff: doubled after each failed attempt, so the eight attempts take about half a minute in total.
	std::chrono::milliseconds firstReconnectDelay{100};

	// Sent in the handshake.
	std::string platform = {};
	std::string buildNumber = {};
	std::string version = {};
};

// Receives the events of a transport, on its own thread.
class ITransportListener {
public:
	virtual ~ITransportListener() = default;
	virtual void OnEvent(TransportEvent event, std::string error, std::string description) = 0;
	virtual void OnPush(std::string route, std::string body) = 0;
	virtual void OnResponse(std::uint32_t requestId, std::string body) = 0;
	// `body` is empty unless the result is ServerError.
	virtual void OnRequestError(std::uint32_t requestId, TransportResult result, std::string body) = 0;
};

// A client's connection to the game server. It transfers only bytes. Thread-safe. Nothing is reported after its
// destruction.
class IGameServerTransport {
public:
	virtual ~IGameServerTransport() = default;
	// The result is reported as an event. handshakeOptions is a JSON object or empty.
	virtual TransportResult Connect(std::string host, std::int32_t port, std::string handshakeOptions) = 0;
	virtual void Disconnect() = 0;
	// If this returns Ok, exactly one response or error follows. `timeout` is in seconds; -1 means the default.
	virtual TransportResult Request(
		std::string route, std::string body, std::uint32_t requestId, std::int32_t timeout) = 0;
	virtual KorvaneClientState state() const = 0;
	// The serializer's name from the latest handshake.
	virtual std::string serializer() const = 0;
};

// The factory of transports, as an interface that tests can replace.
class IGameServerLibrary : public ProcessWide<IGameServerLibrary> {
public:
	virtual ~IGameServerLibrary() = default;
	// Uses WebSocket over TLS.
	static std::shared_ptr<IGameServerLibrary> MakeDefault();

	// Returns null on failure.
	virtual std::unique_ptr<IGameServerTransport> CreateClient(
		TransportOptions options, std::shared_ptr<ITransportListener> listener) = 0;
};

} // namespace velmora
