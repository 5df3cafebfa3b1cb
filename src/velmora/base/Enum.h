#pragma once

#include <cstdint>
#include <limits>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace velmora {

// Type-erased reflection for one enumeration: its names and values. Records, JSON, formatting and templates all convert
// enumerations through it.
class EnumInfo {
public:
	struct Value {
		std::int64_t value;
		std::string_view name;
	};

	// The declaration (the arguments of ENUM, as a string) is parsed lazily, on first use.
	constexpr EnumInfo(std::string_view name, std::string_view declaration, std::int64_t lowest, std::uint64_t highest)
		: name_(name),
		  declaration(declaration),
		  lowest(lowest),
		  highest(static_cast<std::int64_t>(highest > INT64_MAX ? INT64_MAX : highest)) {}

	std::string_view name() const { return name_; }

	// Every value once, in ascending order. Of several names for one value the first counts.
	const std::vector<Value>& values() const;
	// Empty when the value has no name.
	std::string_view FindName(std::int64_t value) const;
	// The value's name, or its number.
	std::string NameOf(std::int64_t value) const;
	// Parses a name, a number, or a comma-separated list of them, which are combined as flags. Case and white space
	// around names are ignored. False when the text is none of these.
	bool Find(std::string_view text, std::int64_t& value) const;

private:
	struct Names;
	const Names& names() const;

	std::string_view name_;
	std::string_view declaration;
	std::int64_t lowest;
	std::int64_t highest;
	mutable const Names* names_ = nullptr;
};

// Declares an enumeration with reflection: ENUM(Rarity, None = -1, Common, Rare = 5);
// It is an enum class in every respect. Values are given as numbers or by earlier names, also with <<, | and +.
#define ENUM(Name, ...) ENUM_OF(std::int32_t, Name, __VA_ARGS__)
// The same with an underlying type: ENUM_OF(std::uint8_t, Gender, Undefined, Male, Female);
#define ENUM_OF(Type, Name, ...) ENUM_WITH(inline, Type, Name, __VA_ARGS__)
// The same inside a class.
#define NESTED_ENUM(Name, ...) NESTED_ENUM_OF(std::int32_t, Name, __VA_ARGS__)
#define NESTED_ENUM_OF(Type, Name, ...) ENUM_WITH(friend, Type, Name, __VA_ARGS__)

#define ENUM_WITH(Kind, Type, Name, ...)                                                                              \
	enum class Name : Type;                                                                                           \
	Kind const velmora::EnumInfo& DescribeEnum(Name) {                                                                \
		static constinit velmora::EnumInfo info({#Name, sizeof(#Name) - 1}, {#__VA_ARGS__, sizeof(#__VA_ARGS__) - 1}, \
			std::numeric_limits<Type>::min(), std::numeric_limits<Type>::max());                                      \
		return info;                                                                                                  \
	}                                                                                                                 \
	enum class Name : Type { __VA_ARGS__ }

// Defines the bitwise operators for a flag enumeration. Place it in the namespace that holds the enumeration or its
// class.
#define ENUM_FLAGS(Name)                                                                        \
	constexpr Name operator|(Name left, Name right) {                                           \
		return Name(std::underlying_type_t<Name>(left) | std::underlying_type_t<Name>(right));  \
	}                                                                                           \
	constexpr Name operator&(Name left, Name right) {                                           \
		return Name(std::underlying_type_t<Name>(left) & std::underlying_type_t<Name>(right));  \
	}                                                                                           \
	constexpr Name operator~(Name flags) { return Name(~std::underlying_type_t<Name>(flags)); } \
	constexpr Name& operator|=(Name& left, Name right) { return left = left | right; }          \
	constexpr Name& operator&=(Name& left, Name right) { return left = left & right; }          \
	constexpr bool HasFlag(Name flags, Name flag) { return (flags & flag) == flag; }            \
	static_assert(std::is_enum_v<Name>)

template<class E>
const EnumInfo& EnumInfoOf() {
	return DescribeEnum(E());
}

template<class E>
	requires std::is_enum_v<E>
std::string NameOf(E value) {
	return DescribeEnum(value).NameOf(static_cast<std::int64_t>(value));
}

// All values in ascending order. To parse one, call TryParse or Parse<E> of velmora/base/text/Numbers.h.
template<class E>
std::vector<E> ValuesOf() {
	std::vector<E> values;
	for (const EnumInfo::Value& each : EnumInfoOf<E>().values()) values.push_back(static_cast<E>(each.value));
	return values;
}

} // namespace velmora
