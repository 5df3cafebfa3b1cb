#include "base/JsonBuilder.h"
#include "base/JsonWriter.h"
#include "base/Record.h"
#include "base/ShapeNumbers.h"

namespace {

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

std::string NamesOfList(const Shape& shape, void* value) {
	const Shape& element = *shape.element;
	std::string text;
	for (std::size_t i = 0; i < shape.elements(value).count; ++i) {
		const std::int64_t number = LoadWhole(element.number, ElementAt(shape, value, i));
		if (number != 0) {
			text += text.empty() ? "" : ",";
			text += element.names().NameOf(number);
		}
	}
	return text;
}

bool IsEmpty(const Shape& shape, void* value) {
	switch (shape.kind) {
	case ShapeKind::Text: return static_cast<std::string*>(value)->empty();
	case ShapeKind::Json: return static_cast<JsonValue*>(value)->IsNull();
	case ShapeKind::List:
	case ShapeKind::Array: return shape.elements(value).count == 0;
	case ShapeKind::Pointer:
	case ShapeKind::Optional: return !shape.target(value);
	case ShapeKind::Set:
	case ShapeKind::Map: {
		bool empty = true;
		shape.visit(value, &empty, [](void* context, const void*, void*) { *static_cast<bool*>(context) = false; });
		return empty;
	}
	default: return false;
	}
}

bool IsDefault(const Shape& shape, void* value) {
	switch (shape.kind) {
	case ShapeKind::Bool: return !*static_cast<bool*>(value);
	case ShapeKind::Float: return *static_cast<float*>(value) == 0;
	case ShapeKind::Double: return *static_cast<double*>(value) == 0;
	case ShapeKind::Enum: return LoadWhole(shape.number, value) == 0;
	case ShapeKind::Custom: return shape.isDefault && shape.isDefault(value);
	default: return IsWhole(shape.kind) ? LoadWhole(shape.kind, value) == 0 : IsEmpty(shape, value);
	}
}

// The same walk makes JSON text or a JsonValue.
template<class Output>
class RecordWriter {
public:
	explicit RecordWriter(Output& output) : output(output) {}

	// The functions of a shape take what they only read as changeable too.
	void Write(const Shape& shape, void* value, EnumRule enums = EnumRule::Number) {
		switch (shape.kind) {
		case ShapeKind::Bool: return output.Flag(*static_cast<bool*>(value));
		case ShapeKind::Float: return output.Single(*static_cast<float*>(value));
		case ShapeKind::Double: return output.Double(*static_cast<double*>(value));
		case ShapeKind::UInt64: return output.Unsigned(*static_cast<std::uint64_t*>(value));
		case ShapeKind::Enum: return WriteEnum(shape, LoadWhole(shape.number, value), enums);
		case ShapeKind::Text: return output.Text(*static_cast<std::string*>(value));
		case ShapeKind::Json: return output.Json(*static_cast<JsonValue*>(value));
		case ShapeKind::List:
		case ShapeKind::Array: return WriteList(shape, value, enums);
		case ShapeKind::Set:
		case ShapeKind::Map: return WriteEntries(shape, value, enums);
		case ShapeKind::Record: return WriteRecord(shape, value);
		case ShapeKind::Pointer:
		case ShapeKind::Optional: {
			void* held = shape.target(value);
			return held ? Write(*shape.element, held, enums) : output.Null();
		}
		case ShapeKind::Custom: return WriteCustom(shape, value);
		default: return output.Whole(LoadWhole(shape.kind, value));
		}
	}

private:
	void WriteEnum(const Shape& shape, std::int64_t value, EnumRule rule) {
		if (rule == EnumRule::StringFlags) return output.Text(NamesOfFlags(shape.names(), value));
		if (rule != EnumRule::Number) return output.Text(shape.names().NameOf(value));
		return shape.number == ShapeKind::UInt64 ? output.Unsigned(static_cast<std::uint64_t>(value))
												 : output.Whole(value);
	}

	void WriteList(const Shape& shape, void* value, EnumRule enums) {
		if (enums == EnumRule::StringFlagsList) return output.Text(NamesOfList(shape, value));
		const std::size_t count = shape.elements(value).count;
		output.BeginArray();
		for (std::size_t i = 0; i < count; ++i) Write(*shape.element, ElementAt(shape, value, i), enums);
		output.EndArray();
	}

	void WriteEntries(const Shape& shape, void* value, EnumRule enums) {
		struct Context {
			RecordWriter& writer;
			const Shape& shape;
			EnumRule enums;
		} context{*this, shape, enums};
		const bool isMap = shape.kind == ShapeKind::Map;
		isMap ? output.BeginObject() : output.BeginArray();
		shape.visit(value, &context, [](void* passed, const void* key, void* held) {
			const auto& [writer, shape, enums] = *static_cast<Context*>(passed);
			if (shape.kind == ShapeKind::Map) {
				writer.output.Name(WriteText(*shape.key, key));
				writer.Write(*shape.element, held, enums);
			} else {
				writer.Write(*shape.key, const_cast<void*>(key), enums);
			}
		});
		isMap ? output.EndObject() : output.EndArray();
	}

	void WriteRecord(const Shape& shape, void* record) {
		output.BeginObject();
		for (const Member& member : shape.table(record).members()) {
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
		const Shape& shape = *member.shape;
		if ((member.omitDefault && IsDefault(shape, field)) || (member.omitEmpty && IsEmpty(shape, field))) return;
		// Enumerations under a number rule are written as names too.
		const bool byName = member.enums == EnumRule::Number && member.numbers != NumberRule::Plain;
		const EnumRule enums = byName ? EnumRule::Name : member.enums;
		output.Name(member.name);
		if (member.asText) {
			JsonWriter inner(JsonStyle::Compact);
			RecordWriter<JsonWriter>(inner).Write(shape, field, enums);
			output.Text(inner.Take());
		} else {
			Write(shape, field, enums);
		}
	}

	void WriteCustom(const Shape& shape, const void* value) {
		if (shape.writeJson) {
			JsonValue json;
			shape.writeJson(value, json);
			output.Json(json);
		} else {
			output.Text(WriteText(shape, value));
		}
	}

	Output& output;
};

} // namespace

std::string WriteValue(const Shape& shape, const void* value, JsonStyle style) {
	JsonWriter writer(style);
	RecordWriter<JsonWriter>(writer).Write(shape, const_cast<void*>(value));
	return writer.Take();
}

JsonValue ValueToJson(const Shape& shape, const void* value) {
	JsonBuilder builder;
	RecordWriter<JsonBuilder>(builder).Write(shape, const_cast<void*>(value));
	return builder.Take();
}
