#pragma once

#include "platform/korvane/serializers/IKorvaneSerializer.h"

namespace Velmora {

// Gives the name under which a record's member travels.
using NamingPolicy = std::string (*)(std::string_view name);

// Serializes records as JSON. The naming policy applies to the members of records at any depth, but neither to the keys
// of maps nor inside a JsonValue: those are data.
class JsonPayloadSerializer : public IKorvaneSerializer {
public:
	explicit JsonPayloadSerializer(NamingPolicy namingPolicy = nullptr) : namingPolicy(namingPolicy) {}

	std::string Encode(const Payload& payload) const override;
	// An empty body and null leave the target as it is.
	void Decode(const std::string& bytes, const Payload& target) const override;

private:
	const NamingPolicy namingPolicy;
};

} // namespace Velmora
