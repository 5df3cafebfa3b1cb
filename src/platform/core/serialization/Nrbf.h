#pragma once

#include "base/json/Json.h"

// Stored records in the binary format published as [MS-NRBF], as trees of plain values: null, flags, whole numbers,
// texts, arrays, maps and objects made by Object. A general deserializer of that format makes objects of whatever
// classes a file names, a known way to run foreign code. Here class names are data, and every read is bounds-checked.
namespace Velmora::Nrbf {

JsonValue Object(std::string_view className, std::vector<JsonMember> members);

std::string Serialize(const JsonValue& object, std::string_view libraryName);
// Throws FormatException unless the bytes hold an object of that class.
JsonValue Deserialize(std::string_view bytes, std::string_view className);

// The same for an array of objects of one class. A stored null reads as an empty array.
std::string SerializeArray(
	const std::vector<JsonValue>& objects, std::string_view className, std::string_view libraryName);
JsonValue DeserializeArray(std::string_view bytes, std::string_view className);

} // namespace Velmora::Nrbf
