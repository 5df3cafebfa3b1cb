#pragma once

#include "velmora/base/json/Json.h"

#include <functional>
#include <memory>

class LocalServices;

// A request of a player whose handshake was accepted.
struct GameCall {
	std::string playerId;
	std::string body;
};

// A route's handler throws one of these to send an error response, to close the connection, or never to respond.
struct GameError {
	std::string code;
	std::string message = {};
	std::map<std::string, std::string> metadata = {};
};
struct CutConnection {};
struct NoResponse {};

// The stand-in for the game server: the WebSocket protocol of the platform's transport, on the loopback. The handshake
// must carry a token that the account service has issued. Only two routes are built in, and tests add their own: an
// example, and push.<route>, which sends the request's body to every player as a push on <route>.
class LocalGameServer {
public:
	struct Options {
		std::uint16_t port = 0;          // 0: any free one
		std::string serializer = "json"; // for protocol-buffers messages; or "protobuf"
		std::string pemFile = {};        // certificate and private key; empty: no TLS
	};
	// Returns the response body. Runs on the server's thread.
	using Handler = std::function<std::string(const GameCall& call)>;

	explicit LocalGameServer(LocalServices& services) : LocalGameServer(services, Options{}) {}
	LocalGameServer(LocalServices& services, Options options);
	~LocalGameServer();

	std::uint16_t port() const;
	void AddRoute(std::string route, Handler handler);

	// These apply to every connected player.
	void Push(std::string route, std::string body);
	void Kick();
	void CutConnections();

	// The bodies of the latest handshakes, accepted or not, oldest first.
	std::vector<JsonValue> handshakes() const;

private:
	class Server;
	std::unique_ptr<Server> server;
};
