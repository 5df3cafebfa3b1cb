#pragma once

#include "velmora/base/json/Json.h"

#include <map>
#include <string>
#include <string_view>

namespace velmora {

// Sorts field names like a dictionary: symbols, digits, letters. Case matters only between names that are otherwise
// equal.
struct FieldOrder {
	bool operator()(std::string_view left, std::string_view right) const;
	using is_transparent = void;
};

// The structured fields of a log line.
using LogFields = std::map<std::string, JsonValue, FieldOrder>;

} // namespace velmora
