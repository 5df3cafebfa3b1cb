#pragma once

#include "base/json/Json.h"

#include <map>
#include <string>
#include <string_view>

namespace Velmora {

// Names as a dictionary sorts them: signs, digits, letters; case only decides between equals.
struct FieldOrder {
	bool operator()(std::string_view left, std::string_view right) const;
	using is_transparent = void;
};

// What a log line says besides its message.
using LogFields = std::map<std::string, JsonValue, FieldOrder>;

} // namespace Velmora
