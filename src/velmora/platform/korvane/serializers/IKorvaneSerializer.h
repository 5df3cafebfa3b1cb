#pragma once

#include "velmora/platform/connection/Payload.h"

namespace velmora {

// The encoding of protocol-buffers messages. The server chooses it in the handshake.
ENUM(SerializationFormat, Json, Protobuf);

// Serializes and deserializes payloads. Both functions throw on failure.
class IKorvaneSerializer {
public:
	virtual ~IKorvaneSerializer() = default;
	virtual std::string Encode(const Payload& payload) const = 0;
	virtual void Decode(const std::string& bytes, const Payload& target) const = 0;
};

} // namespace velmora
