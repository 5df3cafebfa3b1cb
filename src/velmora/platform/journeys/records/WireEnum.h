#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/json/Json.h"
#include "velmora/base/records/TypeDescriptor.h"

#include <iterator>

namespace velmora::PlayerJourney {

// The JSON format of an enumeration whose names on the service differ from ours. WireNames lists them in the order of
// the enumerators. The enumerator's own name and number are accepted, too, since push messages may use them. Unknown
// values are read as the first enumerator, so that older clients can handle new values.
template<class E, const auto& WireNames>
inline constexpr TypeDescriptor WireEnum = [] {
	TypeDescriptor form = CustomDescriptor<E>(
		nullptr, [](const void* value) { return NameOf(*static_cast<const E*>(value)); }, "a name or a number");
	form.readJson = [](void* value, const JsonValue& json) {
		E& member = *static_cast<E*>(value) = E();
		for (int i = 0; i < std::ssize(WireNames); ++i) {
			if (json == JsonValue(WireNames[i]) || json == JsonValue(NameOf(E(i))) || json == JsonValue(i))
				member = E(i);
		}
		return true;
	};
	return form;
}();

} // namespace velmora::PlayerJourney
