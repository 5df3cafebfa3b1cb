#pragma once

#include "velmora/platform/korvane/serializers/IKorvaneSerializer.h"

namespace velmora {

// Converts a member's name to the name used in JSON, for example to snake_case.
using NamingPolicy = std::string (*)(std::string_view name);

// Serializes records as JSON. The naming policy applies to the members of all nested records, but not to map keys or
// the content of a JsonValue, since those are data.
class JsonPayloadSerializer : public IKorvaneSerializer {
public:
	explicit JsonPayloadSerializer(NamingPolicy namingPolicy = nullptr) : namingPolicy(namingPolicy) {}

	std::string Encode(const Payload& payload) const override;
	// An empty body or null leaves the target unchanged.
	void Decode(const std::string& bytes, const Payload& target) const override;

private:
	const NamingPolicy namingPolicy;
};

} // namespace velmora
