#include "velmora/platform/core/networking/RequestBody.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/platform/core/networking/PlatformNetworkingOptions.h"

namespace velmora {

namespace {

void RemoveNulls(JsonValue& json) {
	if (json.IsArray()) {
		for (JsonValue& item : json.Items()) RemoveNulls(item);
	}
	if (!json.IsObject()) return;
	std::erase_if(json.Members(), [](const JsonMember& member) { return member.value.IsNull(); });
	for (JsonMember& member : json.Members()) RemoveNulls(member.value);
}

} // namespace

RequestBody RequestBody::Bytes(std::string bytes) {
	RequestBody body;
	body.bytes = std::move(bytes);
	return body;
}

std::string RequestBody::Write(const PlatformNetworkingOptions& options) const {
	if (options.overrideJsonEncoding) return bytes.value_or(std::string());
	if (bytes) return JsonValue(ToBase64(*bytes)).Write();
	if (!json) return {};
	if (!options.jsonSerializationSettings.leaveOutNull) return json->Write();
	JsonValue compact = *json;
	RemoveNulls(compact);
	return compact.Write();
}

} // namespace velmora
