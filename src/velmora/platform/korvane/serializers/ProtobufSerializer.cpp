/*
 * Converts protocol-buffers messages to and from bytes in the format fixed at construction. Both
 * directions branch on IsBinary, and failures that the library's JSON functions return as a status
 * are turned into exceptions.
 */
#include "velmora/platform/korvane/serializers/ProtobufSerializer.h"

#include <google/protobuf/message.h>
#include <google/protobuf/util/json_util.h>

namespace velmora {

namespace {

namespace util = google::protobuf::util;

Payload::Message& MessageOf(const Payload& payload) {
	if (!payload.message()) throw ArgumentException("The payload is no protocol-buffers message");
	return *payload.message();
}

void ThrowUnlessOk(const util::Status& status) {
	if (!status.ok()) throw FormatException(status.ToString());
}

} // namespace

std::string ProtobufSerializer::Encode(const Payload& payload) const {
	if (IsBinary()) return MessageOf(payload).SerializeAsString();
	util::JsonPrintOptions options;
	options.always_print_primitive_fields = true;
	std::string json;
	ThrowUnlessOk(util::MessageToJsonString(MessageOf(payload), &json, options));
	return json;
}

void ProtobufSerializer::Decode(const std::string& bytes, const Payload& target) const {
	Payload::Message& message = MessageOf(target);
	if (IsBinary()) {
		if (!message.ParseFromString(bytes)) throw FormatException("The bytes are no " + message.GetTypeName());
		return;
	}
	// Empty text is not valid JSON, so it is skipped and the target stays unchanged. In the binary
	// format, zero bytes are a valid encoding of a message with no fields set, so this check must
	// come after that branch.
	if (bytes.empty()) return;
	util::JsonParseOptions options;
	options.ignore_unknown_fields = true; // as in the binary format, since a newer server may send more fields
	ThrowUnlessOk(util::JsonStringToMessage(bytes, &message, options));
}

bool ProtobufSerializer::IsBinary() const {
	if (format != SerializationFormat::Protobuf && format != SerializationFormat::Json)
		throw InvalidOperationException("Undefined SerializationFormat");
	return format == SerializationFormat::Protobuf;
}

} // namespace velmora
