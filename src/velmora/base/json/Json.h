#pragma once

#include "velmora/base/Exception.h"

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace velmora {

enum class JsonStyle : std::uint8_t {
	Compact,
	Indented, // by two spaces
};

// Malformed JSON, or a value that does not fit the field it is deserialized into. The message gives the path
// ("wallet.items[3].amount"), the line when the source text is available, and what was expected.
class JsonException : public Exception {
public:
	explicit JsonException(std::string problem, std::string path = {}, std::size_t line = 0);

	const char* typeName() const noexcept override { return "JsonException"; }
	const std::string& problem() const { return problem_; }
	const std::string& path() const { return path_; }
	std::size_t line() const { return line_; } // 0: unknown

private:
	std::string problem_;
	std::string path_;
	std::size_t line_;
};

struct JsonMember;

// A JSON document tree (DOM). Objects keep their members in insertion order. Integers keep 64 bits, signed or unsigned;
// a float is written with the fewest digits that round-trip. Member lookup is linear: for thousands of names,
// deserialize into an OrderedMap. Records are serialized by velmora/base/records/Record.h.
class JsonValue {
public:
	enum class Kind : std::uint8_t { Null, Bool, Integer, Unsigned, Float, Double, Text, Array, Object };

	JsonValue() noexcept : integer_(0), kind_(Kind::Null) {}
	JsonValue(std::nullptr_t) noexcept : JsonValue() {}
	template<std::same_as<bool> T>
	JsonValue(T value) noexcept : integer_(0), kind_(Kind::Bool) {
		bool_ = value;
	}
	template<std::signed_integral T>
	JsonValue(T value) noexcept : integer_(value), kind_(Kind::Integer) {}
	template<std::unsigned_integral T>
		requires(!std::same_as<T, bool>)
	JsonValue(T value) noexcept : JsonValue(Whole{value}) {}
	JsonValue(float value) noexcept : float_(value), kind_(Kind::Float) {}
	JsonValue(double value) noexcept : double_(value), kind_(Kind::Double) {}
	JsonValue(std::string value) noexcept;
	JsonValue(std::string_view value);
	JsonValue(const char* value);
	JsonValue(const JsonValue& other);
	JsonValue(JsonValue&& other) noexcept;
	JsonValue& operator=(const JsonValue& other);
	JsonValue& operator=(JsonValue&& other) noexcept;
	~JsonValue();

	static JsonValue Array();
	static JsonValue Object();

	// Throws a JsonException with line and column.
	static JsonValue Parse(std::string_view text);
	std::string Write(JsonStyle style = JsonStyle::Compact) const;

	Kind kind() const { return kind_; }
	bool IsNull() const { return kind_ == Kind::Null; }
	bool IsBool() const { return kind_ == Kind::Bool; }
	bool IsWhole() const { return kind_ == Kind::Integer || kind_ == Kind::Unsigned; }
	bool IsNumber() const { return kind_ >= Kind::Integer && kind_ <= Kind::Double; }
	bool IsText() const { return kind_ == Kind::Text; }
	bool IsArray() const { return kind_ == Kind::Array; }
	bool IsObject() const { return kind_ == Kind::Object; }

	// These throw a JsonException when the value is of another kind, or outside the range.
	bool AsBool() const;
	std::int64_t AsInteger() const;
	std::uint64_t AsUnsigned() const;
	double AsNumber() const;
	const std::string& AsText() const;

	// The elements of an array; empty for any other value.
	const std::vector<JsonValue>& items() const;
	// The members of an object; empty for any other value.
	const std::vector<JsonMember>& members() const;
	// How many elements or members.
	std::size_t size() const;

	// Mutable access to the elements. Null becomes an empty array; other kinds throw.
	std::vector<JsonValue>& Items();
	JsonValue& Add(JsonValue value);

	// Mutable access to the members. Null becomes an empty object; other kinds throw.
	std::vector<JsonMember>& Members();
	// Null pointer when absent, or when this is no object. A member that holds null is found.
	const JsonValue* Find(std::string_view name) const;
	JsonValue* Find(std::string_view name);
	// The first member whose name matches exactly, else the first that matches ignoring case.
	const JsonValue* FindIgnoringCase(std::string_view name) const;
	// Inserts null when absent, which invalidates references to other members: in `json["a"] = json["b"]`, copy the
	// right side first.
	JsonValue& operator[](std::string_view name);
	// Null when absent.
	const JsonValue& operator[](std::string_view name) const;
	bool Remove(std::string_view name);

	// Objects are equal when they hold equal members in any order; numbers when they have the same value.
	bool operator==(const JsonValue& other) const;

	// "a text", "an object": for messages.
	std::string_view kindText() const;

private:
	struct Whole {
		std::uint64_t value;
	};
	explicit JsonValue(Whole whole) noexcept;

	union {
		bool bool_;
		std::int64_t integer_;
		std::uint64_t unsigned_;
		float float_;
		double double_;
		std::string text_;
		std::vector<JsonValue> items_;
		std::vector<JsonMember> members_;
	};
	Kind kind_;
};

struct JsonMember {
	std::string name;
	JsonValue value;
};

} // namespace velmora
