#pragma once

#include "velmora/base/records/Record.h"

#include <optional>
#include <string>

namespace velmora {

struct PlatformNetworkingOptions;

// A request's body: empty, a value that is sent as JSON (record, list, text or JsonValue), or raw bytes.
class RequestBody {
public:
	RequestBody() = default;
	RequestBody(std::nullopt_t) {}
	RequestBody(JsonValue json) : json(std::move(json)) {}
	RequestBody(const char* text) : json(text) {}
	template<class T>
		requires requires { DescriptorOf<T>::descriptor; }
	RequestBody(const T& value) : json(ToJsonValue(value)) {}
	// Sent unchanged if the request's options set overrideJsonEncoding.
	static RequestBody Bytes(std::string bytes);

	bool isPresent() const { return json || bytes; }
	// The body as sent; empty when there is none.
	std::string Write(const PlatformNetworkingOptions& options) const;

private:
	std::optional<JsonValue> json;
	std::optional<std::string> bytes;
};

} // namespace velmora
