#pragma once

#include "velmora/base/records/Record.h"

namespace velmora {

ENUM(EnvelopeKind, Handshake, Request, Response, Error, Push, Kick);

// The wire format: each binary WebSocket message is a line of JSON followed by the body.
//
//     kind       sent by  body
//     Handshake  client   {"sys": {platform, buildNumber, version}, "user": {the handshake options}}
//     Handshake  server   the name of the serializer for protocol-buffers messages: "json" or "protobuf"
//     Request    client   the parameters; has id and route
//     Response   server   the result; has the request's id
//     Error      server   a Protos.Error with the request's id; before the handshake, the reason for refusing it
//     Push       server   the message; has a route
//     Kick       server   none; the client must not reconnect by itself
struct Envelope {
	EnvelopeKind kind{};
	std::uint32_t id = 0;
	std::string route = {};
	std::string body = {};

	void List(Members& m) { m("kind", kind).AsName().Required()("id", id).OmitDefault()("route", route).OmitEmpty(); }

	std::string Serialize() const { return ToJson(*this) + '\n' + body; }

	static std::optional<Envelope> TryParse(std::string_view message) {
		const std::size_t headerEnd = message.find('\n');
		if (headerEnd == std::string_view::npos) return {};
		try {
			auto envelope = FromJson<Envelope>(message.substr(0, headerEnd));
			envelope.body = message.substr(headerEnd + 1);
			return envelope;
		} catch (const JsonException&) {
			return {};
		}
	}
};

} // namespace velmora
