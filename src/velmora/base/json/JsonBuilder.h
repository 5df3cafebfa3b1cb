#pragma once

#include "velmora/base/json/Json.h"

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace velmora {

// Builds a JsonValue from a stream of events, with the same interface as JsonWriter. Of duplicate names in an object,
// the later value wins.
class JsonBuilder {
public:
	void BeginObject() { Begin(JsonValue::Object()); }
	void EndObject();
	void BeginArray() { Begin(JsonValue::Array()); }
	void EndArray();
	void Name(std::string_view text) { name = text; }

	void Null() { Add(JsonValue()); }
	void Flag(bool value) { Add(value); }
	void Whole(std::int64_t value) { Add(value); }
	void Unsigned(std::uint64_t value) { Add(value); }
	void Single(float value) { Add(value); }
	void Double(double value) { Add(value); }
	void Text(std::string_view value) { Add(value); }
	void Json(const JsonValue& value) { Add(value); }

	JsonValue Take() { return std::move(values.front().value); }

private:
	template<class Value>
	void Add(Value&& value) {
		values.emplace_back(std::move(name), std::forward<Value>(value));
	}
	void Begin(JsonValue container);

	std::string name;
	// A stack of the open containers, each followed by its children so far.
	std::vector<JsonMember> values;
	std::vector<std::size_t> open;
};

} // namespace velmora
