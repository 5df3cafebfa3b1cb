#include "velmora/platform/core/serialization/Nrbf.h"

#include "velmora/platform/core/serialization/Bytes.h"

#include <deque>
#include <map>

namespace velmora::Nrbf {

namespace {

enum RecordType : char {
	SerializedStreamHeader = 0,
	ClassWithId = 1,
	ClassWithMembersAndTypes = 5,
	BinaryObjectString = 6,
	BinaryArray = 7,
	MemberPrimitiveTyped = 8,
	MemberReference = 9,
	ObjectNull = 10,
	MessageEnd = 11,
	BinaryLibrary = 12,
	ArraySingleObject = 16,
};
enum BinaryType : char { Primitive = 0, String = 1, AnyObject = 2, Class = 4 };
enum PrimitiveType : char { NoPrimitive = 0, Boolean = 1, Int32 = 8, Int64 = 9 };
constexpr char SingleDimension = 0;

constexpr char ClassKey[] = "$class";
constexpr char ReferenceKey[] = "$ref";
// A map is an object of this class with two arrays, Keys and Values.
constexpr char MapClass[] = "Velmora.Platform.Map";
constexpr std::int32_t NullId = 0;
constexpr std::int32_t RootId = 1;
constexpr std::int32_t LibraryId = 2;
constexpr int MaxDepth = 32;

std::string Number(std::int32_t value) { return NumberBytes(value); }

std::string Count(std::size_t count) { return Number(static_cast<std::int32_t>(count)); }

void Require(bool condition) {
	if (!condition) throw FormatException("These bytes are not the expected record.");
}

// The primitive type as which a member's value is stored inline, or NoPrimitive.
PrimitiveType PrimitiveTypeOf(const JsonValue& value) {
	if (value.IsBool()) return Boolean;
	return value.IsWhole() && std::in_range<std::int32_t>(value.AsInteger()) ? Int32 : NoPrimitive;
}

bool IsOfClass(const JsonValue& value, std::string_view className) {
	return value[ClassKey].items() == std::vector<JsonValue>{className};
}

// A map's keys come from outside. Objects are marked by an array under ClassKey, which no map of texts or numbers can
// contain.
bool IsMap(const JsonValue& value) { return value.IsObject() && !value[ClassKey].IsArray(); }

JsonValue ObjectOfMap(const JsonValue& map) {
	JsonValue keys = JsonValue::Array();
	JsonValue values = JsonValue::Array();
	for (const auto& [key, value] : map.members()) {
		keys.Add(key);
		values.Add(value);
	}
	return Object(MapClass, {{"Keys", keys}, {"Values", values}});
}

JsonValue MapOfObject(const JsonValue& object) {
	const auto& keys = object["Keys"].items();
	const auto& values = object["Values"].items();
	Require(keys.size() == values.size());
	JsonValue map = JsonValue::Object();
	for (std::size_t index = 0; index < keys.size(); ++index) {
		Require(keys[index].IsText());
		map.Members().push_back({keys[index].AsText(), values[index]});
	}
	return map;
}

// Writes breadth first: nested objects and arrays are stored as references by id, and follow as records of their own.
class Writer {
public:
	explicit Writer(std::string_view libraryName) {
		bytes = char{SerializedStreamHeader} + Number(RootId) + Number(-1) + Number(1) + Number(0);
		bytes += char{BinaryLibrary} + Number(LibraryId) +
			TextBytes(std::string(libraryName) + ", Version=0.0.0.0, Culture=neutral, PublicKeyToken=null");
	}

	std::string Write(const JsonValue& object) {
		WriteObject(RootId, object);
		return Finish();
	}

	std::string Write(const std::vector<JsonValue>& objects, std::string_view className) {
		bytes += char{BinaryArray} + Number(RootId) + SingleDimension + Number(1) + Count(objects.size());
		bytes += char{Class} + TextBytes(className) + Number(LibraryId);
		for (const JsonValue& object : objects) WriteValue(object);
		return Finish();
	}

private:
	std::string Finish() {
		for (; !pending.empty(); pending.pop_front()) {
			const auto& [id, value] = pending.front();
			if (value.IsArray())
				WriteArray(id, value);
			else
				WriteObject(id, IsMap(value) ? ObjectOfMap(value) : value);
		}
		return bytes + char{MessageEnd};
	}

	void WriteArray(std::int32_t id, const JsonValue& array) {
		bytes += char{ArraySingleObject} + Number(id) + Count(array.size());
		for (const JsonValue& item : array.items()) WriteValue(item);
	}

	// The first object of a class carries the class description; later ones refer to it.
	void WriteObject(std::int32_t id, const JsonValue& object) {
		const auto [described, isFirst] = idsByDescription.try_emplace(DescriptionOf(object), id);
		bytes += isFirst ? char{ClassWithMembersAndTypes} + Number(id) + described->first
						 : char{ClassWithId} + Number(id) + Number(described->second);
		for (const auto& [name, value] : object.members() | std::views::drop(1)) {
			switch (PrimitiveTypeOf(value)) {
			case Boolean: bytes += static_cast<char>(value.AsBool()); break;
			case Int32: bytes += Number(static_cast<std::int32_t>(value.AsInteger())); break;
			default: WriteValue(value);
			}
		}
	}

	static std::string DescriptionOf(const JsonValue& object) {
		std::string names, types, primitiveTypes;
		for (const auto& [name, value] : object.members() | std::views::drop(1)) {
			const PrimitiveType primitive = PrimitiveTypeOf(value);
			names += TextBytes(name);
			types += primitive != NoPrimitive ? Primitive : value.IsText() ? String : AnyObject;
			if (primitive != NoPrimitive) primitiveTypes += primitive;
		}
		return TextBytes(object[ClassKey].items().front().AsText()) + Count(types.size()) + names + types +
			primitiveTypes + Number(LibraryId);
	}

	void WriteValue(const JsonValue& value) {
		if (value.IsNull()) {
			bytes += ObjectNull;
		} else if (value.IsBool()) {
			bytes += {MemberPrimitiveTyped, Boolean, value.AsBool()};
		} else if (value.IsWhole()) {
			bytes += std::string{MemberPrimitiveTyped, Int64} + NumberBytes(value.AsInteger());
		} else if (value.IsText()) {
			bytes += char{BinaryObjectString} + Number(nextId++) + TextBytes(value.AsText());
		} else {
			bytes += char{MemberReference} + Number(nextId);
			pending.emplace_back(nextId++, value);
		}
	}

	std::string bytes;
	std::int32_t nextId = LibraryId + 1;
	std::deque<std::pair<std::int32_t, JsonValue>> pending;
	std::map<std::string, std::int32_t> idsByDescription;
};

// Reads all records into a table by id, then joins them into one tree.
class Reader {
public:
	explicit Reader(std::string_view bytes) : input(bytes) {}

	JsonValue Read() {
		Require(input.ReadByte() == SerializedStreamHeader);
		const std::int32_t rootId = ReadInt32();
		for (int field = 0; field < 3; ++field) ReadInt32(); // the header's id and the format's version
		if (rootId == NullId) return {};
		Require(input.ReadByte() == BinaryLibrary);
		ReadInt32();
		input.ReadText();
		for (std::uint8_t type; (type = input.ReadByte()) != MessageEnd;) ReadRecord(type);
		JsonValue root = ReferenceTo(rootId);
		Resolve(root, 0);
		return root;
	}

private:
	struct ClassInfo {
		std::string name;
		std::vector<std::string> memberNames;
		std::vector<std::uint8_t> primitiveTypes;
	};

	static JsonValue ReferenceTo(std::int32_t id) {
		JsonValue reference;
		reference[ReferenceKey].Add(id);
		return reference;
	}

	std::int32_t ReadInt32() { return input.ReadNumber<std::int32_t>(); }

	void ReadRecord(std::uint8_t type) {
		const std::int32_t id = ReadInt32();
		if (type == ArraySingleObject) {
			records[id] = ReadItems(ReadInt32());
		} else if (type == BinaryArray) {
			records[id] = ReadArrayOfClass();
		} else if (type == ClassWithMembersAndTypes) {
			records[id] = ReadObject(classes[id] = ReadClass());
		} else {
			Require(type == ClassWithId);
			const auto described = classes.find(ReadInt32());
			Require(described != classes.end());
			records[id] = ReadObject(described->second);
		}
	}

	JsonValue ReadArrayOfClass() {
		Require(input.ReadByte() == SingleDimension && ReadInt32() == 1);
		const std::int32_t count = ReadInt32();
		Require(input.ReadByte() == Class);
		input.ReadText();
		ReadInt32();
		return ReadItems(count);
	}

	JsonValue ReadItems(std::int32_t count) {
		Require(count >= 0);
		JsonValue array = JsonValue::Array();
		for (; count > 0; --count) array.Add(ReadValue());
		return array;
	}

	ClassInfo ReadClass() {
		ClassInfo info{input.ReadText(), {}, {}};
		for (std::int32_t left = ReadInt32(); left > 0; --left) info.memberNames.push_back(input.ReadText());
		std::vector<std::uint8_t> types;
		while (types.size() < info.memberNames.size()) types.push_back(input.ReadByte());
		for (const std::uint8_t type : types) {
			Require(type <= AnyObject);
			info.primitiveTypes.push_back(type == Primitive ? input.ReadByte() : std::uint8_t{NoPrimitive});
		}
		ReadInt32();
		return info;
	}

	JsonValue ReadObject(const ClassInfo& info) {
		std::vector<JsonMember> members;
		for (std::size_t index = 0; index < info.memberNames.size(); ++index) {
			const std::uint8_t type = info.primitiveTypes[index];
			members.push_back({info.memberNames[index], type == NoPrimitive ? ReadValue() : ReadPrimitive(type)});
		}
		return Object(info.name, std::move(members));
	}

	JsonValue ReadPrimitive(std::uint8_t type) {
		if (type == Boolean) return input.ReadByte() != 0;
		if (type == Int32) return ReadInt32();
		Require(type == Int64);
		return input.ReadNumber<std::int64_t>();
	}

	JsonValue ReadValue() {
		const std::uint8_t type = input.ReadByte();
		if (type == ObjectNull) return {};
		if (type == MemberPrimitiveTyped) return ReadPrimitive(input.ReadByte());
		const std::int32_t id = ReadInt32();
		if (type == BinaryObjectString) return texts[id] = input.ReadText();
		Require(type == MemberReference);
		return texts.contains(id) ? JsonValue(texts[id]) : ReferenceTo(id);
	}

	// Replaces references by the records they point to. Each record is used only once, so a malicious file can neither
	// create cycles nor multiply its data.
	void Resolve(JsonValue& value, int depth) {
		if (!value.IsObject()) return;
		auto record = records.extract(static_cast<std::int32_t>(value[ReferenceKey].items().front().AsInteger()));
		Require(depth < MaxDepth && !record.empty());
		value = std::move(record.mapped());
		if (value.IsArray()) {
			for (JsonValue& item : value.Items()) Resolve(item, depth + 1);
			return;
		}
		for (JsonMember& member : value.Members()) Resolve(member.value, depth + 1);
		if (IsOfClass(value, MapClass)) value = MapOfObject(value);
	}

	ByteReader input;
	std::map<std::int32_t, ClassInfo> classes;
	std::map<std::int32_t, std::string> texts;
	std::map<std::int32_t, JsonValue> records; // by id; nested objects are still references
};

} // namespace

JsonValue Object(std::string_view className, std::vector<JsonMember> members) {
	JsonValue object;
	object[ClassKey].Add(className);
	std::ranges::move(members, std::back_inserter(object.Members()));
	return object;
}

std::string Serialize(const JsonValue& object, std::string_view libraryName) {
	return Writer(libraryName).Write(object);
}

JsonValue Deserialize(std::string_view bytes, std::string_view className) {
	const JsonValue root = Reader(bytes).Read();
	Require(IsOfClass(root, className));
	return root;
}

std::string SerializeArray(
	const std::vector<JsonValue>& objects, std::string_view className, std::string_view libraryName) {
	return Writer(libraryName).Write(objects, className);
}

JsonValue DeserializeArray(std::string_view bytes, std::string_view className) {
	const JsonValue root = Reader(bytes).Read();
	if (root.IsNull()) return JsonValue::Array();
	Require(root.IsArray());
	for (const JsonValue& item : root.items()) Require(IsOfClass(item, className));
	return root;
}

} // namespace velmora::Nrbf
