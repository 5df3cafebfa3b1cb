#pragma once

#include "velmora/base/json/Json.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace velmora {

// A streaming JSON writer. The caller must alternate names and values inside objects. Floating-point numbers get the
// fewest digits that round-trip, and always a fraction or an exponent. JsonBuilder has the same interface.
class JsonWriter {
public:
	explicit JsonWriter(JsonStyle style) : indented(style == JsonStyle::Indented) {}

	void BeginObject() { Begin('{'); }
	void EndObject() { End('}'); }
	void BeginArray() { Begin('['); }
	void EndArray() { End(']'); }
	void Name(std::string_view name);

	void Null();
	void Flag(bool value);
	void Whole(std::int64_t value);
	void Unsigned(std::uint64_t value);
	void Single(float value);
	void Double(double value);
	void Text(std::string_view value);
	void Json(const JsonValue& value);

	std::string Take() { return std::move(text); }

private:
	void Begin(char bracket);
	void End(char bracket);
	void BeforeValue();
	void Separate();
	void Break();
	void Quote(std::string_view value);

	std::string text;
	std::size_t depth = 0;
	const bool indented;
	bool first = true; // the innermost container is still empty
	bool named = false;
};

} // namespace velmora
