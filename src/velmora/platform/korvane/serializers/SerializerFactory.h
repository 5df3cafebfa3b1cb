#pragma once

#include "velmora/platform/korvane/serializers/JsonPayloadSerializer.h"
#include "velmora/platform/korvane/serializers/ProtobufSerializer.h"

namespace velmora {

// Creates the serializers of a client. Replace it to change the encoding of messages.
class ISerializerFactory {
public:
	virtual ~ISerializerFactory() = default;
	virtual std::shared_ptr<IKorvaneSerializer> CreateJsonSerializer() const = 0;
	virtual std::shared_ptr<IKorvaneSerializer> CreateProtobufSerializer(SerializationFormat format) const = 0;
};

// Creates JSON serializers that apply the given naming policy to the members of records.
class SerializerFactory : public ISerializerFactory {
public:
	explicit SerializerFactory(NamingPolicy namingPolicy = nullptr) : namingPolicy(namingPolicy) {}

	std::shared_ptr<IKorvaneSerializer> CreateJsonSerializer() const override {
		return std::make_shared<JsonPayloadSerializer>(namingPolicy);
	}
	std::shared_ptr<IKorvaneSerializer> CreateProtobufSerializer(SerializationFormat format) const override {
		return std::make_shared<ProtobufSerializer>(format);
	}

private:
	const NamingPolicy namingPolicy;
};

} // namespace velmora
