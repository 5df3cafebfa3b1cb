#pragma once

#include "base/records/Record.h"

#include <optional>
#include <string>

namespace Velmora {

struct PlatformNetworkingOptions;

// What a request carries: nothing, a value sent as JSON (a record, a list, a text, a JsonValue), or plain bytes.
class RequestBody {
public:
	RequestBody() = default;
	RequestBody(std::nullopt_t) {}
	RequestBody(JsonValue json) : json(std::move(json)) {}
	RequestBody(const char* text) : json(text) {}
	template<class T>
		requires requires { DescriptorOf<T>::descriptor; }
	RequestBody(const T& value) : json(ToJsonValue(value)) {}
	// Sent as they are when the request's options say overrideJsonEncoding.
	static RequestBody Bytes(std::string bytes);

	bool isPresent() const { return json || bytes; }
	// As it goes over the wire; empty: without a body.
	std::string Write(const PlatformNetworkingOptions& options) const;

private:
	std::optional<JsonValue> json;
	std::optional<std::string> bytes;
};

} // namespace Velmora
