#pragma once

#include "base/Enum.h"
#include "base/json/Json.h"
#include "base/records/TypeDescriptor.h"

#include <iterator>

namespace Velmora::PlayerJourney {

// The JSON form of an enumeration that the service spells in its own way; WireNames lists those texts in the order of
// the members. Responses carry the wire text, pushes may also carry the member's name or number. Anything else reads as
// the first member, so that a newer service does not break an older client.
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

} // namespace Velmora::PlayerJourney
