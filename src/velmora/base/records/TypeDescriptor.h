#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/collections/Array.h"

#include <atomic>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

namespace velmora {

class DateTime;
class JsonValue;
class Members;
class MemberTable;
template<class Key, class Value>
class OrderedMap;
template<class Key>
class OrderedSet;

enum class TypeKind : std::uint8_t {
	Bool,
	Int8,
	UInt8,
	Int16,
	UInt16,
	Int32,
	UInt32,
	Int64,
	UInt64,
	Float,
	Double,
	Enum,
	Text,
	Json,  // a JsonValue
	List,  // std::vector: populating appends
	Array, // Array: populating replaces
	Set,
	Map,
	Record,
	Pointer,  // std::shared_ptr or std::unique_ptr to a record
	Optional, // std::optional
	Custom,   // a date, an id, and types that a layer above describes itself
};

// Run-time reflection for one type: its kind, and function pointers for type-erased access. Everything that works on
// records (serializing, copying, comparing, loading from templates) is written once over descriptors. Each type has one
// constant descriptor, DescriptorOf<T>::descriptor; functions that its kind does not need are null.
struct TypeDescriptor {
	struct Elements {
		void* first; // the stride is element->size
		std::size_t count;
	};
	using Visitor = void (*)(void* context, const void* key, void* value);

	TypeKind kind;
	std::uint32_t size = 0; // sizeof one value
	TypeKind number = TypeKind::Bool; // Enum: the underlying type
	const TypeDescriptor* key = nullptr; // Map, Set
	const TypeDescriptor* element = nullptr; // List, Array, Map (its values), Pointer, Optional

	const EnumInfo& (*names)() = nullptr; // Enum

	Elements (*elements)(void* list) = nullptr; // List, Array
	void (*resize)(void* list, std::size_t count) = nullptr; // List, Array

	// Map: its value, inserted when missing. Set: adds the key.
	void* (*put)(void* container, const void* key) = nullptr;
	void* (*find)(void* container, const void* key) = nullptr; // Map: its value. Set: not null. Null when missing
	void (*visit)(void* container, void* context, Visitor each) = nullptr; // Map, Set (without values)

	void (*clear)(void* value) = nullptr; // Map, Set, Pointer, Optional: emptied. Record, Custom: reset
	void* (*target)(void* holder) = nullptr; // Pointer, Optional: what it holds, or null
	// Pointer, Optional: creates the target. The JSON, if any, may decide its class.
	void* (*create)(void* holder, const JsonValue* json) = nullptr;
	const MemberTable& (*table)(const void* record) = nullptr; // Record

	// Custom: the first two suffice for a type that is serialized as a string. Reading returns false for invalid input.
	bool (*readText)(void* value, std::string_view text) = nullptr;
	std::string (*writeText)(const void* value) = nullptr;
	bool (*readJson)(void* value, const JsonValue& json) = nullptr;
	void (*writeJson)(const void* value, JsonValue& json) = nullptr;
	void (*copy)(void* to, const void* from) = nullptr;
	bool (*equal)(const void* left, const void* right) = nullptr;
	bool (*isDefault)(const void* value) = nullptr;
	const char* expected = nullptr; // for messages: "a colour such as #FFAA00"
	const void* extension = nullptr; // user data for a higher layer
};

// Specialize this for a type of your own, with a member `static constexpr TypeDescriptor descriptor`. CustomDescriptor
// does most of the work.
template<class T>
struct DescriptorOf;

// A record is a class that declares its fields in `void List(Members& m)`.
template<class T>
concept Record = std::is_class_v<T> && requires(T& record, Members& members) { record.List(members); };

// The descriptor of a value type that is serialized as a string. T must be default-constructible, copyable and have ==.
//     template<> struct DescriptorOf<Color> {
//         static constexpr TypeDescriptor descriptor =
//             CustomDescriptor<Color>(&ReadColor, &WriteColor, "a colour such as #FFAA00");
//     };
template<class T>
constexpr TypeDescriptor CustomDescriptor(bool (*readText)(void* value, std::string_view text),
	std::string (*writeText)(const void* value), const char* expected, const void* extension = nullptr) {
	return {
		.kind = TypeKind::Custom,
		.size = sizeof(T),
		.clear = [](void* value) { *static_cast<T*>(value) = T(); },
		.readText = readText,
		.writeText = writeText,
		.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); },
		.equal = [](const void* left,
					 const void* right) { return *static_cast<const T*>(left) == *static_cast<const T*>(right); },
		.isDefault = [](const void* value) { return *static_cast<const T*>(value) == T(); },
		.expected = expected,
		.extension = extension,
	};
}

// Time spans, ids, versions: whatever has a ToText and a TryParse.
template<class T>
concept TextValue = std::is_class_v<T> && requires(T& value, const T& constant, std::string_view text) {
	{ TryParse(text, value) } -> std::same_as<bool>;
	{ constant.ToText() } -> std::convertible_to<std::string>;
};

template<TextValue T>
struct DescriptorOf<T> {
	static constexpr TypeDescriptor descriptor = CustomDescriptor<T>(
		[](void* value, std::string_view text) { return TryParse(text, *static_cast<T*>(value)); },
		[](const void* value) -> std::string { return static_cast<const T*>(value)->ToText(); },
		"a time span, id or version in its written form");
};

// Conversions from and to strings, and list access, as the template loader needs them.

// Parses a number, bool, string, enumeration, date, time span or custom value; false when the text is invalid.
bool ReadText(const TypeDescriptor& descriptor, void* value, std::string_view text);
std::string WriteText(const TypeDescriptor& descriptor, const void* value);
// What ReadText accepts: "a whole number from 0 to 255", "one of None, Common, Rare".
std::string ExpectedText(const TypeDescriptor& descriptor);
// Appends a new element to a List or Array. Earlier elements may move.
void* AddElement(const TypeDescriptor& list, void* value);
void* ElementAt(const TypeDescriptor& list, void* value, std::size_t index);

// Descriptors of the built-in kinds: numbers, enumerations, strings, JSON and dates.

template<class T>
constexpr TypeKind NumberKind() {
	if constexpr (std::same_as<T, bool>) {
		return TypeKind::Bool;
	} else if constexpr (std::same_as<T, float>) {
		return TypeKind::Float;
	} else if constexpr (std::same_as<T, double>) {
		return TypeKind::Double;
	} else {
		constexpr int kind = static_cast<int>(TypeKind::Int8) + std::is_unsigned_v<T>;
		constexpr int steps = sizeof(T) == 1 ? 0 : sizeof(T) == 2 ? 2 : sizeof(T) == 4 ? 4 : 6;
		return static_cast<TypeKind>(kind + steps);
	}
}

template<class T>
	requires std::is_arithmetic_v<T>
struct DescriptorOf<T> {
	static constexpr TypeDescriptor descriptor{.kind = NumberKind<T>(), .size = sizeof(T)};
};

template<class T>
	requires std::is_enum_v<T>
struct DescriptorOf<T> {
	static constexpr TypeDescriptor descriptor{
		.kind = TypeKind::Enum,
		.size = sizeof(T),
		.number = NumberKind<std::underlying_type_t<T>>(),
		.names = &EnumInfoOf<T>,
	};
};

template<>
struct DescriptorOf<std::string> {
	static constexpr TypeDescriptor descriptor{.kind = TypeKind::Text, .size = sizeof(std::string)};
};

template<>
struct DescriptorOf<JsonValue> {
	static const TypeDescriptor descriptor;
};

// Unlike TryParse, this leaves a date without a time zone unspecified, so that it round-trips.
template<>
struct DescriptorOf<DateTime> {
	static const TypeDescriptor descriptor;
};

template<class L>
constexpr TypeDescriptor ListDescriptor(TypeKind kind, const TypeDescriptor* element) {
	static_assert(!std::same_as<typename L::value_type, bool>, "std::vector<bool> has no elements in memory");
	return {
		.kind = kind,
		.size = sizeof(L),
		.element = element,
		.elements = [](void* list) -> TypeDescriptor::Elements {
			return {static_cast<L*>(list)->data(), static_cast<L*>(list)->size()};
		},
		.resize = [](void* list, std::size_t count) { static_cast<L*>(list)->resize(count); },
	};
}

template<class T>
struct DescriptorOf<std::vector<T>> {
	static constexpr TypeDescriptor descriptor = ListDescriptor<std::vector<T>>(
		TypeKind::List, &DescriptorOf<T>::descriptor);
};

template<class T>
struct DescriptorOf<Array<T>> {
	static constexpr TypeDescriptor descriptor = ListDescriptor<Array<T>>(
		TypeKind::Array, &DescriptorOf<T>::descriptor);
};

template<class Value>
constexpr bool keyIsReadable = std::is_integral_v<Value> || std::is_enum_v<Value> || std::same_as<Value, std::string>;

template<class Key, class Value>
constexpr TypeDescriptor MapDescriptor(const TypeDescriptor* element) {
	static_assert(keyIsReadable<Key>, "keys of maps in records are texts, whole numbers or enumerations");
	using M = OrderedMap<Key, Value>;
	return {
		.kind = TypeKind::Map,
		.size = sizeof(M),
		.key = &DescriptorOf<Key>::descriptor,
		.element = element,
		.put = [](void* map, const void* key) -> void* {
			return &(*static_cast<M*>(map))[*static_cast<const Key*>(key)];
		},
		.find = [](void* map, const void* key) -> void* {
			return static_cast<M*>(map)->Find(*static_cast<const Key*>(key));
		},
		.visit =
			[](void* map, void* context, TypeDescriptor::Visitor each) {
				for (auto& entry : *static_cast<M*>(map)) each(context, &entry.key, &entry.value);
			},
		.clear = [](void* map) { static_cast<M*>(map)->Clear(); },
	};
}

template<class Key, class Value>
struct DescriptorOf<OrderedMap<Key, Value>> {
	static constexpr TypeDescriptor descriptor = MapDescriptor<Key, Value>(&DescriptorOf<Value>::descriptor);
};

template<class Key>
struct DescriptorOf<OrderedSet<Key>> {
	static_assert(keyIsReadable<Key>, "entries of sets in records are texts, whole numbers or enumerations");
	using S = OrderedSet<Key>;
	static constexpr TypeDescriptor descriptor{
		.kind = TypeKind::Set,
		.size = sizeof(S),
		.key = &DescriptorOf<Key>::descriptor,
		.put = [](void* set, const void* key) -> void* {
			static_cast<S*>(set)->Add(*static_cast<const Key*>(key));
			return nullptr;
		},
		.find = [](void* set, const void* key) -> void* {
			return static_cast<S*>(set)->Contains(*static_cast<const Key*>(key)) ? set : nullptr;
		},
		.visit =
			[](void* set, void* context, TypeDescriptor::Visitor each) {
				for (const Key& key : *static_cast<S*>(set)) each(context, &key, nullptr);
			},
		.clear = [](void* set) { static_cast<S*>(set)->Clear(); },
	};
};

// std::unique_ptr and std::shared_ptr. For polymorphic deserialization, a class defines `static std::shared_ptr<T>
// NewFromJson(const JsonValue& json)`; the object that it returns is then populated from the same JSON.

template<class P, class T>
constexpr TypeDescriptor PointerDescriptor() {
	return {
		.kind = TypeKind::Pointer,
		.size = sizeof(P),
		.element = &DescriptorOf<T>::descriptor,
		.clear = [](void* pointer) { static_cast<P*>(pointer)->reset(); },
		.target = [](void* pointer) -> void* {
			return const_cast<T*>(static_cast<const T*>(static_cast<P*>(pointer)->get()));
		},
		.create = [](void* pointer, [[maybe_unused]] const JsonValue* json) -> void* {
			if constexpr (requires { T::NewFromJson(*json); }) {
				if (json) {
					auto made = T::NewFromJson(*json);
					T* target = made.get();
					*static_cast<P*>(pointer) = std::move(made);
					return target;
				}
			}
			if constexpr (std::is_default_constructible_v<T>) {
				T* made = new T();
				static_cast<P*>(pointer)->reset(made);
				return made;
			} else {
				return nullptr;
			}
		},
	};
}

template<class T>
struct DescriptorOf<std::shared_ptr<T>> {
	static constexpr TypeDescriptor descriptor = PointerDescriptor<std::shared_ptr<T>, std::remove_const_t<T>>();
};

template<class T>
struct DescriptorOf<std::unique_ptr<T>> {
	static constexpr TypeDescriptor descriptor = PointerDescriptor<std::unique_ptr<T>, std::remove_const_t<T>>();
};

template<class T>
struct DescriptorOf<std::optional<T>> {
	using Holder = std::optional<T>;
	static constexpr TypeDescriptor descriptor{
		.kind = TypeKind::Optional,
		.size = sizeof(Holder),
		.element = &DescriptorOf<T>::descriptor,
		.clear = [](void* holder) { static_cast<Holder*>(holder)->reset(); },
		.target = [](void* holder) -> void* {
			return static_cast<Holder*>(holder)->has_value() ? &**static_cast<Holder*>(holder) : nullptr;
		},
		.create = [](void* holder, const JsonValue*) -> void* { return &static_cast<Holder*>(holder)->emplace(); },
	};
};

// Descriptors for fields that hold an interface and are deserialized as the class T: a pointer, or a list or map of
// pointers.
template<class Field, class T>
struct DescribeAs {
	static constexpr TypeDescriptor descriptor = PointerDescriptor<Field, T>();
};

template<class P, class T>
struct DescribeAs<std::vector<P>, T> {
	static constexpr TypeDescriptor descriptor = ListDescriptor<std::vector<P>>(
		TypeKind::List, &DescribeAs<P, T>::descriptor);
};

template<class P, class T>
struct DescribeAs<Array<P>, T> {
	static constexpr TypeDescriptor descriptor = ListDescriptor<Array<P>>(
		TypeKind::Array, &DescribeAs<P, T>::descriptor);
};

template<class Key, class P, class T>
struct DescribeAs<OrderedMap<Key, P>, T> {
	static constexpr TypeDescriptor descriptor = MapDescriptor<Key, P>(&DescribeAs<P, T>::descriptor);
};

// Caches the member table of a record class, built lazily from the first object seen. A polymorphic class has one table
// per dynamic type. Tables describe the program's own classes, so they live as long as the process.
class TableSource {
public:
	using ListFunction = void (*)(void* record, Members& members);
	constexpr explicit TableSource(ListFunction list) : list_(list) {}
	const MemberTable& Of(const void* record);
	const MemberTable& Of(const void* record, const std::type_info& type);

private:
	const ListFunction list_;
	std::atomic<const MemberTable*> table_ = nullptr;
};

template<Record T>
inline constinit TableSource tableSource{
	[](void* record, Members& members) { static_cast<T*>(record)->List(members); }};

template<Record T>
struct DescriptorOf<T> {
	static const MemberTable& Table(const void* record) {
		if constexpr (std::is_polymorphic_v<T>)
			return tableSource<T>.Of(record, typeid(*static_cast<const T*>(record)));
		else
			return tableSource<T>.Of(record);
	}
	static void Renew(void* record) {
		std::destroy_at(static_cast<T*>(record));
		std::construct_at(static_cast<T*>(record));
	}
	static constexpr void (*RenewFunction())(void*) {
		if constexpr (std::is_default_constructible_v<T>)
			return &Renew;
		else
			return nullptr;
	}
	static constexpr TypeDescriptor descriptor{
		.kind = TypeKind::Record,
		.size = sizeof(T),
		.clear = RenewFunction(),
		.table = &Table,
	};
};

} // namespace velmora
