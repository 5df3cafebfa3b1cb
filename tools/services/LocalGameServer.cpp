#include "services/LocalGameServer.h"

#include "core/services/example/protos/items.pb.h"
#include "korvane/error.pb.h"
#include "services/AccountService.h"
#include "services/LocalServices.h"
#include "velmora/platform/korvane/transport/Envelope.h"
#include "velmora/platform/korvane/transport/NetworkThread.h"
#include "velmora/platform/korvane/transport/WebSocketChannel.h"

#include <google/protobuf/util/json_util.h>

namespace asio = boost::asio;

// The implementation, on Boost.Asio. After construction its mutable state is accessed only on the network thread, so it
// needs no lock.
class LocalGameServer::Server {
public:
	static constexpr std::size_t RememberedHandshakes = 100;
	static constexpr std::string_view PushPrefix = "push.";

	struct Player {
		std::shared_ptr<MessageChannel> channel;
		std::string id = {}; // empty until the handshake is accepted
	};

	Server(LocalServices& services, Options options) : services(services), options(std::move(options)) {
		if (!this->options.pemFile.empty()) {
			tls.emplace(asio::ssl::context::tls_server);
			tls->use_certificate_chain_file(this->options.pemFile);
			tls->use_private_key_file(this->options.pemFile, asio::ssl::context::pem);
		}
		routes["metagame.examplehandler.getplayeritems"] = [this](const GameCall&) {
			core::services::example::protos::Items items;
			for (const int level : {1, 2, 3}) items.add_items()->set_level(level);
			return Serialize(items);
		};
		thread.Call([this] { AcceptNext(); });
	}

	~Server() {
		thread.Call([this] {
			acceptor.close();
			CutAll();
			thread.context.stop();
		});
	}

	void Broadcast(const Envelope& envelope) {
		for (const auto& [key, player] : players) {
			if (!player.id.empty()) player.channel->Send(envelope.Serialize());
		}
	}

	void CutAll() {
		for (const auto& [key, player] : std::exchange(players, {})) player.channel->Close();
	}

	NetworkThread thread;
	LocalServices& services;
	const Options options;
	Tcp::acceptor acceptor{thread.context, {asio::ip::address_v4::loopback(), options.port}};
	const std::uint16_t port = acceptor.local_endpoint().port();
	std::map<std::string, Handler> routes;
	std::vector<JsonValue> handshakes;

private:
	void AcceptNext() {
		acceptor.async_accept([this](boost::system::error_code error, Tcp::socket socket) {
			if (error) return;
			if (tls)
				Admit(TlsSocket(std::move(socket), *tls));
			else
				Admit(std::move(socket));
			AcceptNext();
		});
	}

	template<class Socket>
	void Admit(Socket socket) {
		const auto channel = std::make_shared<WebSocketChannel<Socket>>(std::move(socket));
		const int key = ++lastKey;
		players[key] = {channel};
		channel->onMessage = [this, key](const std::string& message) { Receive(key, message); };
		channel->onBroken = [this, key](const std::string&) { players.erase(key); };
		channel->Accept();
	}

	void Receive(int key, const std::string& message) {
		Player& player = players.at(key);
		const std::optional<Envelope> envelope = Envelope::TryParse(message);
		const EnvelopeKind expected = player.id.empty() ? EnvelopeKind::Handshake : EnvelopeKind::Request;
		try {
			if (!envelope || envelope->kind != expected) throw CutConnection();
			const Envelope answer = player.id.empty() ? Greet(player, envelope->body) : Answer(player, *envelope);
			player.channel->Send(answer.Serialize());
		} catch (const NoResponse&) {
		} catch (const CutConnection&) {
			player.channel->Close();
			players.erase(key);
		}
	}

	Envelope Greet(Player& player, const std::string& body) {
		try {
			if (handshakes.size() == RememberedHandshakes) handshakes.erase(handshakes.begin());
			const JsonValue user = handshakes.emplace_back(JsonValue::Parse(body))["user"];
			services.Get<AccountService>()->CheckToken(user["accountID"].AsText(), user["securityToken"].AsText());
			player.id = user["accountID"].AsText();
			return {.kind = EnvelopeKind::Handshake, .body = options.serializer};
		} catch (const HttpError& error) {
			return {.kind = EnvelopeKind::Error, .body = error.reason};
		} catch (const JsonException&) {
			return {.kind = EnvelopeKind::Error, .body = "the handshake names no account"};
		}
	}

	Envelope Answer(const Player& player, const Envelope& request) {
		if (request.route.starts_with(PushPrefix)) {
			Broadcast(
				{.kind = EnvelopeKind::Push, .route = request.route.substr(PushPrefix.size()), .body = request.body});
			return {.kind = EnvelopeKind::Response, .id = request.id, .body = request.body};
		}
		const auto route = routes.find(request.route);
		if (route == routes.end()) return Refusal(request, {"KRV-404", "no such route"});
		try {
			return {.kind = EnvelopeKind::Response, .id = request.id, .body = route->second({player.id, request.body})};
		} catch (const GameError& error) {
			return Refusal(request, error);
		} catch (const std::exception& error) {
			return Refusal(request, {"KRV-500", error.what()});
		}
	}

	Envelope Refusal(const Envelope& request, const GameError& error) const {
		Protos::Error message;
		message.set_code(error.code);
		message.set_msg(error.message);
		message.mutable_metadata()->insert(error.metadata.begin(), error.metadata.end());
		return {.kind = EnvelopeKind::Error, .id = request.id, .body = Serialize(message)};
	}

	std::string Serialize(const google::protobuf::Message& message) const {
		if (options.serializer != "json") return message.SerializeAsString();
		std::string json;
		if (!google::protobuf::util::MessageToJsonString(message, &json).ok()) throw CutConnection();
		return json;
	}

	std::optional<asio::ssl::context> tls;
	std::map<int, Player> players;
	int lastKey = 0;
};

LocalGameServer::LocalGameServer(LocalServices& services, Options options)
	: server(std::make_unique<Server>(services, std::move(options))) {}

LocalGameServer::~LocalGameServer() = default;

std::uint16_t LocalGameServer::port() const { return server->port; }

void LocalGameServer::AddRoute(std::string route, Handler handler) {
	server->thread.Call([&] { server->routes[route] = std::move(handler); });
}

void LocalGameServer::Push(std::string route, std::string body) {
	server->thread.Call([&] { server->Broadcast({.kind = EnvelopeKind::Push, .route = route, .body = body}); });
}

void LocalGameServer::Kick() {
	server->thread.Call([&] { server->Broadcast({.kind = EnvelopeKind::Kick}); });
}

void LocalGameServer::CutConnections() {
	server->thread.Call([&] { server->CutAll(); });
}

std::vector<JsonValue> LocalGameServer::handshakes() const {
	return server->thread.Call([&] { return server->handshakes; });
}
