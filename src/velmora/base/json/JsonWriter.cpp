/*
 * Appends JSON to a single string as the values arrive, with all punctuation derived from named,
 * first and depth. Name writes the separator of its member and sets named, so that the value after
 * it writes none; array elements write their own through BeforeValue. A value at depth 0 gets no
 * separator. Json walks a tree through these same methods and calls itself for children.
 */
#include "velmora/base/json/JsonWriter.h"

#include "velmora/base/text/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace velmora {

namespace {

template<class Number>
void AppendWhole(std::string& text, Number value) {
	// The longest values, such as -9223372036854775808, take 20 characters.
	char digits[24];
	text.append(digits, std::to_chars(digits, std::end(digits), value).ptr);
}

// JSON has no NaN or infinity. They are written as strings, which the record reader accepts.
std::string_view NameOfExtreme(double value) {
	return std::isnan(value) ? "\"NaN\"" : value > 0 ? "\"Infinity\"" : "\"-Infinity\"";
}

template<class Number>
void AppendFraction(std::string& text, Number value) {
	if (!std::isfinite(value)) {
		text += NameOfExtreme(value);
		return;
	}
	const Number size = std::fabs(value);
	// Zero is excluded because it lies below the lower bound but needs no exponent. The bounds
	// also keep the fixed notation short enough for the buffer.
	const bool extreme = size != 0 && (size < Number(1e-5) || size >= Number(1e21));
	char digits[64];
	// Without a precision, to_chars finds the shortest digits for Number itself: 0.1F gives 0.1,
	// not the long expansion of its double.
	char* end = std::to_chars(
		digits, std::end(digits), value, extreme ? std::chars_format::scientific : std::chars_format::fixed)
					.ptr;
	std::replace(digits, end, 'e', 'E');
	text.append(digits, end);
	// 5 becomes 5.0, since a bare 5 would be read back as a whole number. In 1E+21 the exponent
	// already prevents that.
	if (!extreme && std::find(digits, end, '.') == end) text += ".0";
}

bool IsPlain(char character) {
	// As signed values, bytes from 128 up are negative, so they fail here together with the
	// control characters.
	return static_cast<signed char>(character) >= ' ' && character != '"' && character != '\\';
}

void AppendEscaped(std::string& text, char character) {
	// The two texts run in parallel: the character at an index in the first is written as the
	// letter at that index in the second.
	constexpr std::string_view from = "\"\\\b\f\n\r\t";
	constexpr std::string_view to = "\"\\bfnrt";
	if (const std::size_t index = from.find(character); index != std::string_view::npos) {
		text += '\\';
		text += to[index];
		return;
	}
	constexpr std::string_view digits = "0123456789abcdef";
	text += "\\u00";
	// Only control characters get here, so the code is below 32: 31 gives the digits 1 and f. A
	// negative character would give a wrong index.
	text += digits[static_cast<std::size_t>(character >> 4)];
	text += digits[static_cast<std::size_t>(character & 15)];
}

} // namespace

void JsonWriter::Name(std::string_view name) {
	Separate();
	Quote(name);
	text += ':';
	if (indented) text += ' ';
	named = true;
}

void JsonWriter::Null() {
	BeforeValue();
	text += "null";
}

void JsonWriter::Flag(bool value) {
	BeforeValue();
	text += value ? "true" : "false";
}

void JsonWriter::Whole(std::int64_t value) {
	BeforeValue();
	AppendWhole(text, value);
}

void JsonWriter::Unsigned(std::uint64_t value) {
	BeforeValue();
	AppendWhole(text, value);
}

void JsonWriter::Single(float value) {
	BeforeValue();
	AppendFraction(text, value);
}

void JsonWriter::Double(double value) {
	BeforeValue();
	AppendFraction(text, value);
}

void JsonWriter::Text(std::string_view value) {
	BeforeValue();
	Quote(value);
}

void JsonWriter::Json(const JsonValue& value) {
	switch (value.kind()) {
	case JsonValue::Kind::Null: return Null();
	case JsonValue::Kind::Bool: return Flag(value.AsBool());
	case JsonValue::Kind::Integer: return Whole(value.AsInteger());
	case JsonValue::Kind::Unsigned: return Unsigned(value.AsUnsigned());
	// The way through double and back is exact, and Single then needs only the digits of a float.
	case JsonValue::Kind::Float: return Single(static_cast<float>(value.AsNumber()));
	case JsonValue::Kind::Double: return Double(value.AsNumber());
	case JsonValue::Kind::Text: return Text(value.AsText());
	case JsonValue::Kind::Array:
		BeginArray();
		for (const JsonValue& item : value.items()) Json(item);
		return EndArray();
	case JsonValue::Kind::Object:
		BeginObject();
		for (const JsonMember& member : value.members()) {
			Name(member.name);
			Json(member.value);
		}
		return EndObject();
	}
}

void JsonWriter::Begin(char bracket) {
	BeforeValue();
	text += bracket;
	++depth;
	first = true;
}

void JsonWriter::End(char bracket) {
	// Lowered before Break, so that the closing bracket lines up with the line that opened it. An
	// empty container gets no break and stays "[]".
	--depth;
	if (!first) Break();
	text += bracket;
	// The closed container is itself an element of the one around it, which is therefore not
	// empty. That is why one flag serves all levels.
	first = false;
}

void JsonWriter::BeforeValue() {
	if (named)
		named = false;
	else if (depth > 0)
		Separate();
}

void JsonWriter::Separate() {
	if (!first) text += ',';
	first = false;
	Break();
}

void JsonWriter::Break() {
	if (indented) {
		text += '\n';
		text.append(2 * depth, ' ');
	}
}

void JsonWriter::Quote(std::string_view value) {
	text += '"';
	if (std::all_of(value.begin(), value.end(), IsPlain)) {
		text += value;
	} else {
		// Invalid UTF-8 would make the whole document unparsable; the round trip through UTF-16 replaces it.
		for (const char character : ToUtf8(ToUtf16(value))) {
			// A negative character is a byte of a multi-byte UTF-8 sequence, which JSON allows
			// unescaped.
			if (IsPlain(character) || character < 0)
				text += character;
			else
				AppendEscaped(text, character);
		}
	}
	text += '"';
}

} // namespace velmora
