/*
 * Converts JSON values to and from a small subset of .NET's binary serialization format. Writer
 * emits the root record and then the arrays, to which the records only refer; Reader keeps the
 * arrays by id and at the end puts them in the place of their references. A record is an object
 * that carries its class name, as Object builds it, and a map travels as a record with two arrays.
 * Writer and Reader must change together, since Reader refuses any record type or order that it
 * does not expect.
 */
#include "platform/popups/storage/Nrbf.h"

#include "platform/popups/storage/Bytes.h"

#include <deque>
#include <map>

namespace Velmora::Popups::Nrbf {

namespace {

// These numbers are stored in the files, so they must keep their values.
enum RecordType : char {
	SerializedStreamHeader = 0,
	ClassWithMembersAndTypes = 5,
	BinaryObjectString = 6,
	MemberPrimitiveTyped = 8,
	MemberReference = 9,
	ObjectNull = 10,
	MessageEnd = 11,
	BinaryLibrary = 12,
	ArraySingleObject = 16,
};
enum BinaryType : char { Primitive = 0, String = 1, AnyObject = 2 };
enum PrimitiveType : char { Int32 = 8, Int64 = 9 };

constexpr char ClassKey[] = "$class";
constexpr char ReferenceKey[] = "$ref";
// A map is an object of this class with two arrays, Keys and Values.
constexpr char MapClass[] = "Velmora.Platform.Map";
constexpr std::int32_t RootId = 1;
constexpr std::int32_t LibraryId = 2;
// Bounds the recursion of ReadValue and Resolve, so that deeply nested input ends in a
// FormatException and not in a stack overflow.
constexpr int MaxDepth = 32;

std::string Number(std::int32_t value) { return NumberBytes(value); }

// Picks the form of a record's number: 5 is written as Int32, 3000000000 as a typed Int64. Array
// items are typed Int64 even when small.
bool IsInt32(const JsonValue& value) { return value.IsWhole() && std::in_range<std::int32_t>(value.AsInteger()); }

// The two arrays match by position: {"a":1,"b":2} becomes Keys ["a","b"] and Values [1,2].
JsonValue ObjectOfMap(const JsonValue& map) {
	JsonValue keys = JsonValue::Array();
	JsonValue values = JsonValue::Array();
	for (const auto& [key, value] : map.members()) {
		keys.Add(key);
		values.Add(value);
	}
	return Object(MapClass, {{"Keys", keys}, {"Values", values}});
}

// The keys of a map come from outside, so the mark of an object is one that no map of texts or numbers can have.
bool IsMap(const JsonValue& value) { return value.IsObject() && !value[ClassKey].IsArray(); }

class Writer {
public:
	std::string Write(const JsonValue& root, std::string_view libraryName) {
		bytes = char{SerializedStreamHeader} + Number(RootId) + Number(-1) + Number(1) + Number(0);
		bytes += char{BinaryLibrary} + Number(LibraryId) +
			TextBytes(std::string(libraryName) + ", Version=0.0.0.0, Culture=neutral, PublicKeyToken=null");
		// The root must come from Object, because only nested values are converted when they are
		// plain maps.
		WriteObject(RootId, root);
		// Items may hold arrays themselves, which join the end of the queue while this loop runs.
		// Adding at the end of a deque leaves references to its elements valid, so id and array
		// hold until pop_front.
		for (; !arrays.empty(); arrays.pop_front()) {
			const auto& [id, array] = arrays.front();
			bytes += char{ArraySingleObject} + Number(id) + Number(static_cast<std::int32_t>(array.size()));
			for (const JsonValue& item : array.items()) WriteValue(item);
		}
		return bytes + char{MessageEnd};
	}

private:
	void WriteObject(std::int32_t id, const JsonValue& object) {
		// Leaves out the class name, which Object puts first and which is written separately.
		const auto members = object.members() | std::views::drop(1);
		bytes += char{ClassWithMembersAndTypes} + Number(id) + TextBytes(object[ClassKey].items().front().AsText());
		bytes += Number(static_cast<std::int32_t>(members.size()));
		for (const auto& [name, value] : members) bytes += TextBytes(name);
		// All type codes come first, then one extra byte for each Int32 member, then the library,
		// then the values. The same IsInt32 test must decide in all three loops, or the declared
		// types no longer fit the values.
		for (const auto& [name, value] : members)
			bytes += IsInt32(value) ? Primitive : value.IsText() ? String : AnyObject;
		for (const auto& [name, value] : members)
			if (IsInt32(value)) bytes += Int32;
		bytes += Number(LibraryId);
		for (const auto& [name, value] : members) {
			if (IsInt32(value))
				bytes += Number(static_cast<std::int32_t>(value.AsInteger()));
			else
				WriteValue(value);
		}
	}

	void WriteValue(const JsonValue& value) {
		if (value.IsNull()) {
			bytes += ObjectNull;
		} else if (value.IsWhole()) {
			bytes += std::string{MemberPrimitiveTyped, Int64} + NumberBytes(value.AsInteger());
		} else if (value.IsText()) {
			bytes += char{BinaryObjectString} + Number(nextId++) + TextBytes(value.AsText());
		} else if (value.IsArray()) {
			// The reference and the queued array share one id, so nextId moves on only after both
			// have it.
			bytes += char{MemberReference} + Number(nextId);
			arrays.emplace_back(nextId++, value);
		} else {
			WriteObject(nextId++, IsMap(value) ? ObjectOfMap(value) : value);
		}
	}

	std::string bytes;
	// Ids 1 and 2 belong to the root and the library. A root with a text and then an array gives
	// them 3 and 4.
	std::int32_t nextId = LibraryId + 1;
	// The format has no arrays inside of records: they follow the root.
	std::deque<std::pair<std::int32_t, JsonValue>> arrays;
};

class Reader {
public:
	explicit Reader(std::string_view bytes) : input(bytes) {}

	JsonValue Read() {
		Require(input.ReadByte() == SerializedStreamHeader);
		for (int field = 0; field < 4; ++field) ReadInt32();
		Require(input.ReadByte() == BinaryLibrary);
		ReadInt32();
		input.ReadText();
		JsonValue root = ReadValue(0);
		for (std::uint8_t type; (type = input.ReadByte()) != MessageEnd;) {
			Require(type == ArraySingleObject);
			JsonValue& array = arrays[ReadInt32()] = JsonValue::Array();
			// A count of zero or less leaves the array empty.
			for (std::int32_t left = ReadInt32(); left > 0; --left) array.Add(ReadValue(0));
		}
		// Has to wait until here, since a reference comes before the array it means.
		Resolve(root, 0);
		return root;
	}

	static void Require(bool condition) {
		if (!condition) throw FormatException("These bytes are not the expected record.");
	}

private:
	std::int32_t ReadInt32() { return input.ReadNumber<std::int32_t>(); }

	JsonValue ReadValue(int depth) {
		Require(depth < MaxDepth);
		const std::uint8_t type = input.ReadByte();
		if (type == ObjectNull) return {};
		if (type == MemberPrimitiveTyped) {
			Require(input.ReadByte() == Int64);
			return input.ReadNumber<std::int64_t>();
		}
		// Nulls and typed numbers carry no id and have returned above. Of the ids read here, only
		// those of references are kept.
		const std::int32_t id = ReadInt32();
		if (type == BinaryObjectString) return input.ReadText();
		if (type == ClassWithMembersAndTypes) return ReadObject(depth);
		Require(type == MemberReference);
		JsonValue reference;
		reference[ReferenceKey] = id;
		return reference;
	}

	JsonValue ReadObject(int depth) {
		const std::string className = input.ReadText();
		std::vector<JsonMember> members;
		for (std::int32_t left = ReadInt32(); left > 0; --left) members.push_back({input.ReadText(), {}});
		std::vector<std::uint8_t> types;
		for (std::size_t index = 0; index < members.size(); ++index) types.push_back(input.ReadByte());
		// The check also consumes input: a Primitive is followed by one more byte, which must say
		// Int32, while the other two types have none.
		for (const std::uint8_t type : types)
			Require(type == Primitive ? input.ReadByte() == Int32 : type <= AnyObject);
		ReadInt32();
		for (std::size_t index = 0; index < members.size(); ++index)
			members[index].value = types[index] == Primitive ? JsonValue(ReadInt32()) : ReadValue(depth + 1);
		return Object(className, std::move(members));
	}

	// Puts arrays in the place of their references. Each is used up, so no file can make a cycle or multiply data.
	void Resolve(JsonValue& value, int depth) {
		Require(depth < MaxDepth);
		if (const JsonValue* id = value.Find(ReferenceKey)) {
			Require(IsInt32(*id));
			// Taking the array out is what stops a cycle: if array 4 contains a reference to 4,
			// the second lookup finds nothing and throws.
			auto array = arrays.extract(static_cast<std::int32_t>(id->AsInteger()));
			Require(!array.empty());
			value = std::move(array.mapped());
			for (JsonValue& item : value.Items()) Resolve(item, depth + 1);
		} else if (value.IsObject()) {
			for (JsonMember& member : value.Members()) Resolve(member.value, depth + 1);
			// Comes after the members, because MapOf needs Keys and Values as real arrays. The
			// finished map is not walked again, so a key of its own such as "$ref" stays plain
			// data.
			if (value[ClassKey].items().front() == JsonValue(MapClass)) value = MapOf(value);
		}
	}

	static JsonValue MapOf(const JsonValue& object) {
		const auto& keys = object["Keys"].items();
		const auto& values = object["Values"].items();
		Require(keys.size() == values.size());
		JsonValue map = JsonValue::Object();
		for (std::size_t index = 0; index < keys.size(); ++index) {
			Require(keys[index].IsText());
			// Appended without a lookup, so a key that occurs twice stays twice.
			map.Members().push_back({keys[index].AsText(), values[index]});
		}
		return map;
	}

	ByteReader input;
	std::map<std::int32_t, JsonValue> arrays;
};

} // namespace

// The class name is wrapped in an array, by which IsMap tells a record from a map, and must stay
// the first member. The others keep their order, which is also their order in the file.
JsonValue Object(std::string_view className, std::vector<JsonMember> members) {
	JsonValue object;
	object[ClassKey].Add(className);
	std::ranges::move(members, std::back_inserter(object.Members()));
	return object;
}

std::string Serialize(const JsonValue& root, std::string_view libraryName) { return Writer().Write(root, libraryName); }

JsonValue Deserialize(std::string_view bytes, std::string_view className) {
	const JsonValue root = Reader(bytes).Read();
	// A well-formed file whose root has another class is refused with a FormatException too.
	Reader::Require(root[ClassKey].items() == std::vector<JsonValue>{className});
	return root;
}

} // namespace Velmora::Popups::Nrbf
