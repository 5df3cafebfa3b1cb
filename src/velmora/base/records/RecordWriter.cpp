/*
 * Turns values into JSON, either as text or as a JsonValue. Both entry points run the same
 * RecordWriter over a different output, so the two results have the same structure. Write switches
 * on the kind and calls itself for elements, map values and held objects, handing the enumeration
 * rule down. WriteRecord goes through the member table, where each member brings its own rule and
 * may be left out.
 */
#include "velmora/base/json/JsonBuilder.h"
#include "velmora/base/json/JsonWriter.h"
#include "velmora/base/records/NumberDescriptors.h"
#include "velmora/base/records/Record.h"

namespace velmora {

namespace {

// Lists the enumerators whose bits are all set, in the order of the table. With A = 1, B = 2 and
// AB = 3, the flags 3 give "A,B,AB", which ReadFlags joins to 3 again. Zero gives an empty text,
// and bits without a name are dropped.
std::string NamesOfFlags(const EnumInfo& names, std::int64_t flags) {
	std::string text;
	for (const EnumInfo::Value& each : names.values()) {
		if (each.value != 0 && (each.value & flags) == each.value) {
			text += text.empty() ? "" : ",";
			text += each.name;
		}
	}
	return text;
}

std::string NamesOfList(const TypeDescriptor& descriptor, void* value) {
	const TypeDescriptor& element = *descriptor.element;
	std::string text;
	for (std::size_t i = 0; i < descriptor.elements(value).count; ++i) {
		const std::int64_t number = LoadWhole(element.number, ElementAt(descriptor, value, i));
		// Elements that are 0 are left out of the text, so the list does not keep its length when
		// it is read back.
		if (number != 0) {
			text += text.empty() ? "" : ",";
			text += element.names().NameOf(number);
		}
	}
	return text;
}

// Numbers, bools, enumerations, records and custom values never count as empty.
bool IsEmpty(const TypeDescriptor& descriptor, void* value) {
	switch (descriptor.kind) {
	case TypeKind::Text: return static_cast<std::string*>(value)->empty();
	case TypeKind::Json: return static_cast<JsonValue*>(value)->IsNull();
	case TypeKind::List:
	case TypeKind::Array: return descriptor.elements(value).count == 0;
	case TypeKind::Pointer:
	case TypeKind::Optional: return !descriptor.target(value);
	case TypeKind::Set:
	case TypeKind::Map: {
		// Descriptors of sets and maps offer no count, so a visit finds out whether there is an
		// entry. The visitor is a plain function pointer, hence the flag passed as context.
		bool empty = true;
		descriptor.visit(
			value, &empty, [](void* context, const void*, void*) { *static_cast<bool*>(context) = false; });
		return empty;
	}
	default: return false;
	}
}

// Broader than IsEmpty, which it falls back to for texts and containers. An Optional that holds 0
// is not default, because it holds something. Records are never default, nor are custom types
// without an isDefault function.
bool IsDefault(const TypeDescriptor& descriptor, void* value) {
	switch (descriptor.kind) {
	case TypeKind::Bool: return !*static_cast<bool*>(value);
	case TypeKind::Float: return *static_cast<float*>(value) == 0;
	case TypeKind::Double: return *static_cast<double*>(value) == 0;
	case TypeKind::Enum: return LoadWhole(descriptor.number, value) == 0;
	case TypeKind::Custom: return descriptor.isDefault && descriptor.isDefault(value);
	default: return IsWhole(descriptor.kind) ? LoadWhole(descriptor.kind, value) == 0 : IsEmpty(descriptor, value);
	}
}

// Serializes a value by its descriptor. Output is JsonWriter for text, or JsonBuilder for a JsonValue.
template<class Output>
class RecordWriter {
public:
	explicit RecordWriter(Output& output) : output(output) {}

	// Not const, because a descriptor's accessors take mutable pointers; nothing is changed.
	void Write(const TypeDescriptor& descriptor, void* value, EnumRule enums = EnumRule::Number) {
		switch (descriptor.kind) {
		case TypeKind::Bool: return output.Flag(*static_cast<bool*>(value));
		case TypeKind::Float: return output.Single(*static_cast<float*>(value));
		case TypeKind::Double: return output.Double(*static_cast<double*>(value));
		// Apart from the other whole numbers, because LoadWhole gives a signed result, in which
		// values above 9223372036854775807 would come out negative.
		case TypeKind::UInt64: return output.Unsigned(*static_cast<std::uint64_t*>(value));
		case TypeKind::Enum: return WriteEnum(descriptor, LoadWhole(descriptor.number, value), enums);
		case TypeKind::Text: return output.Text(*static_cast<std::string*>(value));
		case TypeKind::Json: return output.Json(*static_cast<JsonValue*>(value));
		case TypeKind::List:
		case TypeKind::Array: return WriteList(descriptor, value, enums);
		case TypeKind::Set:
		case TypeKind::Map: return WriteEntries(descriptor, value, enums);
		case TypeKind::Record: return WriteRecord(descriptor, value);
		case TypeKind::Pointer:
		case TypeKind::Optional: {
			void* held = descriptor.target(value);
			// An empty holder is written as null, which the reader takes as the order to clear it.
			return held ? Write(*descriptor.element, held, enums) : output.Null();
		}
		case TypeKind::Custom: return WriteCustom(descriptor, value);
		default: return output.Whole(LoadWhole(descriptor.kind, value));
		}
	}

private:
	void WriteEnum(const TypeDescriptor& descriptor, std::int64_t value, EnumRule rule) {
		if (rule == EnumRule::StringFlags) return output.Text(NamesOfFlags(descriptor.names(), value));
		// The remaining rules all write a single name, including StringFlagsList when it reaches
		// an enumeration outside a list.
		if (rule != EnumRule::Number) return output.Text(descriptor.names().NameOf(value));
		// The value arrives as a signed number, so the cast restores large unsigned ones.
		return descriptor.number == TypeKind::UInt64 ? output.Unsigned(static_cast<std::uint64_t>(value))
													 : output.Whole(value);
	}

	void WriteList(const TypeDescriptor& descriptor, void* value, EnumRule enums) {
		// The whole list becomes one text such as "A,B", which ReadNameList splits again.
		if (enums == EnumRule::StringFlagsList) return output.Text(NamesOfList(descriptor, value));
		const std::size_t count = descriptor.elements(value).count;
		output.BeginArray();
		for (std::size_t i = 0; i < count; ++i) Write(*descriptor.element, ElementAt(descriptor, value, i), enums);
		output.EndArray();
	}

	void WriteEntries(const TypeDescriptor& descriptor, void* value, EnumRule enums) {
		// A visitor cannot capture anything, so what it needs travels through the context pointer.
		// The struct lives on the stack, which suffices because it is used during the visit alone.
		struct Context {
			RecordWriter& writer;
			const TypeDescriptor& descriptor;
			EnumRule enums;
		} context{*this, descriptor, enums};
		const bool isMap = descriptor.kind == TypeKind::Map;
		isMap ? output.BeginObject() : output.BeginArray();
		descriptor.visit(value, &context, [](void* passed, const void* key, void* held) {
			const auto& [writer, descriptor, enums] = *static_cast<Context*>(passed);
			if (descriptor.kind == TypeKind::Map) {
				// Names in JSON are texts, so a key that is a number or enumeration is converted;
				// ReadMap parses it back with ReadText.
				writer.output.Name(WriteText(*descriptor.key, key));
				writer.Write(*descriptor.element, held, enums);
			} else {
				writer.Write(*descriptor.key, const_cast<void*>(key), enums);
			}
		});
		isMap ? output.EndObject() : output.EndArray();
	}

	void WriteRecord(const TypeDescriptor& descriptor, void* record) {
		output.BeginObject();
		for (const Member& member : descriptor.table(record).members()) {
			// A constant comes from the table and not from the record, and the omit rules do not
			// apply to it.
			if (member.constant) {
				output.Name(member.name);
				output.Json(*member.constant);
			} else {
				WriteMember(member, member.In(record));
			}
		}
		output.EndObject();
	}

	void WriteMember(const Member& member, void* field) {
		const TypeDescriptor& descriptor = *member.descriptor;
		// Must be decided before the name is written, since a name without a value would make the
		// JSON invalid.
		if ((member.omitDefault && IsDefault(descriptor, field)) || (member.omitEmpty && IsEmpty(descriptor, field)))
			return;
		// Enumerations under a number rule are written as names too.
		const bool byName = member.enums == EnumRule::Number && member.numbers != NumberRule::Plain;
		const EnumRule enums = byName ? EnumRule::Name : member.enums;
		output.Name(member.name);
		if (member.asText) {
			// The field is written as a complete JSON document of its own and then stored as a
			// string: a list of 1 and 2 becomes the text "[1,2]". ReadMember parses it again.
			JsonWriter inner(JsonStyle::Compact);
			RecordWriter<JsonWriter>(inner).Write(descriptor, field, enums);
			output.Text(inner.Take());
		} else {
			Write(descriptor, field, enums);
		}
	}

	void WriteCustom(const TypeDescriptor& descriptor, const void* value) {
		// The same precedence as in ReadCustom, so a type with both pairs of functions is written
		// in the form that it is read from.
		if (descriptor.writeJson) {
			JsonValue json;
			descriptor.writeJson(value, json);
			output.Json(json);
		} else {
			output.Text(WriteText(descriptor, value));
		}
	}

	Output& output;
};

} // namespace

// The style shapes the outer text; members kept as text are always compact. The cast is needed
// because the accessors take mutable pointers.
std::string WriteValue(const TypeDescriptor& descriptor, const void* value, JsonStyle style) {
	JsonWriter writer(style);
	RecordWriter<JsonWriter>(writer).Write(descriptor, const_cast<void*>(value));
	return writer.Take();
}

// Builds the tree directly, without writing and parsing text in between.
JsonValue ValueToJson(const TypeDescriptor& descriptor, const void* value) {
	JsonBuilder builder;
	RecordWriter<JsonBuilder>(builder).Write(descriptor, const_cast<void*>(value));
	return builder.Take();
}

} // namespace velmora
