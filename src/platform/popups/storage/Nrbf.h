#pragma once

#include "base/json/Json.h"

namespace Velmora::Popups::Nrbf {

// One object in the binary format published as [MS-NRBF], as a tree of plain values: null, whole numbers, texts,
// arrays, maps and objects made by Object. Class names are data here: reading never makes a type that a file names.

JsonValue Object(std::string_view className, std::vector<JsonMember> members);

std::string Serialize(const JsonValue& root, std::string_view libraryName);
// Throws FormatException unless the bytes hold an object of that class.
JsonValue Deserialize(std::string_view bytes, std::string_view className);

} // namespace Velmora::Popups::Nrbf
