#pragma once

#include "velmora/base/json/Json.h"

// Reads and writes the .NET Remoting Binary Format [MS-NRBF], in which some records are stored, as trees of JSON
// values. General deserializers for this format instantiate whatever class a file names, a known remote code execution
// risk. Here class names are only data, and every read is bounds-checked.
namespace velmora::Nrbf {

JsonValue Object(std::string_view className, std::vector<JsonMember> members);

std::string Serialize(const JsonValue& object, std::string_view libraryName);
// Throws FormatException unless the bytes hold an object of that class.
JsonValue Deserialize(std::string_view bytes, std::string_view className);

// The same for an array of objects of one class. A stored null reads as an empty array.
std::string SerializeArray(
	const std::vector<JsonValue>& objects, std::string_view className, std::string_view libraryName);
JsonValue DeserializeArray(std::string_view bytes, std::string_view className);

} // namespace velmora::Nrbf
