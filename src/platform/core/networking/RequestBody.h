#pragma once

#include "base/Record.h"

#include <optional>
#include <string>

namespace Velmora {

// What a request carries: nothing, a value sent as JSON (a record, a list, a text, a JsonValue), or plain bytes.
class RequestBody {
public:
	RequestBody() = default;
	RequestBody(std::nullopt_t) {}
	RequestBody(JsonValue json) : json_(std::move(json)) {}
	RequestBody(const char* text) : json_(text) {}
	template<class T>
		requires requires { ShapeOf<T>::shape; }
	RequestBody(const T& value) : json_(ToJsonValue(value)) {}
	// Sent as they are when the request's options say overrideJsonEncoding.
	static RequestBody Bytes(std::string bytes);

	bool isPresent() const { return json_ || bytes_; }
	const std::optional<JsonValue>& json() const { return json_; }
	const std::optional<std::string>& bytes() const { return bytes_; }

private:
	std::optional<JsonValue> json_;
	std::optional<std::string> bytes_;
};

} // namespace Velmora
