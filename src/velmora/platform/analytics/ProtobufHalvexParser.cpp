/*
 * Converts a message to text by walking its fields through reflection. ParseFields takes the set
 * fields and passes each to ParseRepeated or ParseValue; a nested message goes through
 * ParseMessage back into ParseFields, so the recursion follows the message's nesting. What travels
 * upward is a Value, whose flags leave the choice to the caller: the top level drops defaults and
 * uses the bare text, while lists, maps and nested messages put the text through nested(), which
 * adds quotes where needed. AddOrderedEntries is independent of this path and fills a map field
 * before a message is flattened.
 */
#include "velmora/platform/analytics/ProtobufHalvexParser.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"

#include <google/protobuf/message.h>
#include <google/protobuf/util/json_util.h>

namespace velmora::ProtobufHalvexParser {

namespace {

using google::protobuf::FieldDescriptor;
using google::protobuf::Message;

// A converted field value. Whether a default is omitted depends on where it is used.
struct Value {
	std::string text;
	bool isDefault = false;
	bool isQuotedWhenNested = false;

	std::string quoted() const { return '"' + text + '"'; }
	std::string nested() const { return isQuotedWhenNested ? quoted() : text; }
};

// Declared ahead because ParseMessage calls it, and it reaches ParseMessage again through
// ParseValue.
OrderedMap<std::string, Value> ParseFields(const Message& message);

std::string MapToJson(const std::vector<std::string>& entries) { return "{" + Join(entries, ",") + "}"; }

std::string StandardJson(const Message& message) {
	std::string json;
	const auto status = google::protobuf::util::MessageToJsonString(message, &json);
	if (!status.ok()) throw FormatException(status.ToString());
	return json;
}

Value ParseMessage(const Message& message) {
	const std::string name = GetProtoName(message);
	// Read field by field, a Struct would show its internal map, as {"fields":{...}}. The
	// library's JSON gives the plain object instead.
	if (name == "google.protobuf.Struct") return {StandardJson(message)};
	// The library writes a timestamp as a quoted text. The quotes are removed so that it appears
	// bare at the top level, and nested() puts them back inside other values.
	if (name == "google.protobuf.Timestamp") return {Replace(StandardJson(message), "\"", ""), false, true};

	std::vector<std::string> entries;
	for (const auto& [field, value] : ParseFields(message)) entries.push_back('"' + field + "\":" + value.nested());
	return {MapToJson(entries)};
}

template<class Number>
Value ParseNumber(Number number) {
	return {ToText(number), number == 0};
}

// Reads a singular field, or the element at `index` of a repeated one.
Value ParseValue(const Message& message, const FieldDescriptor* field, int index = 0) {
	const google::protobuf::Reflection& reflection = *message.GetReflection();
#define READ(Type) \
	(field->is_repeated() ? reflection.GetRepeated##Type(message, field, index) : reflection.Get##Type(message, field))
	switch (field->cpp_type()) {
	case FieldDescriptor::CPPTYPE_INT32: return ParseNumber(READ(Int32));
	case FieldDescriptor::CPPTYPE_INT64: return ParseNumber(READ(Int64));
	case FieldDescriptor::CPPTYPE_UINT32: return ParseNumber(READ(UInt32));
	case FieldDescriptor::CPPTYPE_UINT64: return ParseNumber(READ(UInt64));
	case FieldDescriptor::CPPTYPE_FLOAT: return ParseNumber(READ(Float));
	case FieldDescriptor::CPPTYPE_DOUBLE: return ParseNumber(READ(Double));
	case FieldDescriptor::CPPTYPE_BOOL: return READ(Bool) ? Value{"true"} : Value{"false", true};
	case FieldDescriptor::CPPTYPE_MESSAGE: return ParseMessage(READ(Message));
	case FieldDescriptor::CPPTYPE_ENUM: {
		const int number = READ(EnumValue);
		const auto* named = field->enum_type()->FindValueByNumber(number);
		// A number without a name in the enum is written as digits, but still quoted when nested.
		return {named ? named->name() : ToText(number), number == 0, true};
	}
	case FieldDescriptor::CPPTYPE_STRING: {
		const std::string text = READ(String);
		// Strings and bytes share this C++ type, so the declared type decides whether the content
		// is encoded as Base64.
		return {field->type() == FieldDescriptor::TYPE_BYTES ? ToBase64(text) : text, text.empty(), true};
	}
	}
#undef READ
	return {{}, true};
}

std::string ParseMapEntry(const Message& entry) {
	const google::protobuf::Descriptor& type = *entry.GetDescriptor();
	// Keys are quoted whatever their type, as JSON requires, and default values stay: an entry
	// from 7 to 0 becomes "7":0.
	return ParseValue(entry, type.map_key()).quoted() + ":" + ParseValue(entry, type.map_value()).nested();
}

// Converts a list or a map. Maps are read as lists of entries, which keeps their order.
Value ParseRepeated(const Message& message, const FieldDescriptor* field) {
	const google::protobuf::Reflection& reflection = *message.GetReflection();
	std::vector<std::string> items;
	for (int i = 0; i < reflection.FieldSize(message, field); ++i) {
		// The default flag is ignored here, since leaving out an element would shift the others: 0
		// and 5 become [0,5].
		items.push_back(field->is_map() ? ParseMapEntry(reflection.GetRepeatedMessage(message, field, i))
										: ParseValue(message, field, i).nested());
	}
	return {field->is_map() ? MapToJson(items) : "[" + Join(items, ",") + "]"};
}

OrderedMap<std::string, Value> ParseFields(const Message& message) {
	// Returns the fields that are set, sorted by number.
	std::vector<const FieldDescriptor*> fields;
	message.GetReflection()->ListFields(message, &fields);

	OrderedMap<std::string, Value> values;
	for (const FieldDescriptor* field : fields) {
		Value value = field->is_repeated() ? ParseRepeated(message, field) : ParseValue(message, field);
		// A field with explicit presence is listed even when it was set to 0 or to an empty text.
		// It is dropped here, so such a field looks the same as an unset one.
		if (!value.isDefault) values.Set(field->name(), std::move(value));
	}
	return values;
}

} // namespace

std::string GetProtoName(const Message& message) { return message.GetDescriptor()->full_name(); }

AnalyticsParameters ToStringMap(const Message& message) {
	AnalyticsParameters parameters;
	// Uses the bare text, not nested(): a string field holding a is sent as a, whereas a list
	// holding it is sent as ["a"].
	for (auto& [field, value] : ParseFields(message)) parameters.Set(field, std::move(value.text));
	return parameters;
}

void AddOrderedEntries(Message& message, const std::string& mapField, const AnalyticsParameters& entries) {
	const FieldDescriptor* field = message.GetDescriptor()->FindFieldByName(mapField);
	if (!field || !field->is_map()) throw ArgumentException(GetProtoName(message) + " has no map " + mapField);
	for (const auto& [key, value] : entries) {
		Message* entry = message.GetReflection()->AddMessage(&message, field);
		// The key and value types of the map must both be string; protobuf treats SetString on a
		// field of another type as a fatal usage error.
		entry->GetReflection()->SetString(entry, field->message_type()->map_key(), key);
		entry->GetReflection()->SetString(entry, field->message_type()->map_value(), value);
	}
}

} // namespace velmora::ProtobufHalvexParser
