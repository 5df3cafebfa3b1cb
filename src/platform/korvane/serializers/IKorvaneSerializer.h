#pragma once

#include "platform/connection/Payload.h"

namespace Velmora {

// How protocol-buffers messages travel, as the server decides in the handshake.
ENUM(SerializationFormat, Json, Protobuf);

// Turns payloads into bytes and back. Both directions throw when they cannot.
class IKorvaneSerializer {
public:
	virtual ~IKorvaneSerializer() = default;
	virtual std::string Encode(const Payload& payload) const = 0;
	virtual void Decode(const std::string& bytes, const Payload& target) const = 0;
};

} // namespace Velmora
