#pragma once

#include "velmora/platform/korvane/serializers/IKorvaneSerializer.h"

namespace velmora {

// Serializes protocol-buffers messages, either in binary or in their JSON form including default values.
class ProtobufSerializer : public IKorvaneSerializer {
public:
	explicit ProtobufSerializer(SerializationFormat format) : format(format) {}

	std::string Encode(const Payload& payload) const override;
	void Decode(const std::string& bytes, const Payload& target) const override;

private:
	bool IsBinary() const;

	const SerializationFormat format;
};

} // namespace velmora
