#pragma once

#include "velmora/base/json/Json.h"
#include "velmora/base/records/Members.h"

namespace velmora {

// Serialization to and from JSON, deep copy and comparison of records: classes with `void List(Members& m)`. Everything
// also works for lists, maps, pointers and optionals of records. Failures throw a JsonException with the path.

// The type-erased implementation, compiled once for all types.

// Deserializes into an existing value: absent members are kept, arrays are replaced, lists appended to, maps merged by
// key.
void ReadValue(const TypeDescriptor& descriptor, void* value, const JsonValue& json);
void ReadJsonText(const TypeDescriptor& descriptor, void* value, std::string_view text);
std::string WriteValue(const TypeDescriptor& descriptor, const void* value, JsonStyle style);
JsonValue ValueToJson(const TypeDescriptor& descriptor, const void* value);
// A deep copy. Containers are reused, and so is a record that a member points to; entries of lists and maps are new.
void CopyValue(const TypeDescriptor& descriptor, void* to, const void* from);
bool EqualValues(const TypeDescriptor& descriptor, const void* left, const void* right);

// The typed wrappers. Inside a class that has functions of these names, call them as velmora::Clone(...).

template<class T>
std::string ToJson(const T& value, JsonStyle style = JsonStyle::Compact) {
	return WriteValue(DescriptorOf<T>::descriptor, &value, style);
}

template<class T>
JsonValue ToJsonValue(const T& value) {
	return ValueToJson(DescriptorOf<T>::descriptor, &value);
}

// Members that the JSON lacks keep the constructor's values.
template<class T>
T FromJson(std::string_view text) {
	T value{};
	ReadJsonText(DescriptorOf<T>::descriptor, &value, text);
	return value;
}

template<class T>
T FromJson(const std::same_as<JsonValue> auto& json) {
	T value{};
	ReadValue(DescriptorOf<T>::descriptor, &value, json);
	return value;
}

template<class T>
void Populate(T& value, std::string_view text) {
	ReadJsonText(DescriptorOf<T>::descriptor, &value, text);
}

template<class T>
void Populate(T& value, const std::same_as<JsonValue> auto& json) {
	ReadValue(DescriptorOf<T>::descriptor, &value, json);
}

template<class T>
T Clone(const T& value) {
	T copy{};
	CopyValue(DescriptorOf<T>::descriptor, &copy, &value);
	return copy;
}

template<class T>
void CopyFrom(T& target, const T& source) {
	CopyValue(DescriptorOf<T>::descriptor, &target, &source);
}

template<class T>
bool Equals(const T& left, const T& right) {
	return EqualValues(DescriptorOf<T>::descriptor, &left, &right);
}

template<Record T>
const MemberTable& TableOf(const T& record) {
	return DescriptorOf<T>::descriptor.table(&record);
}

} // namespace velmora
