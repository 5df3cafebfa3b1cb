/*
 * Finds a function by name among the components of an object, then of its ancestors, and calls it
 * with an integer. Each component lists its functions to a visitor, which keeps the match.
 */
#include "velmora/engine/motion/Operations.h"

#include "velmora/engine/scene/Object.h"

namespace velmora {

bool Operations::Call(const Object& object, std::string_view name, std::int32_t number) {
	for (const Object* each = &object; each; each = each->parent()) {
		if (CallOn(*each, name, number)) return true;
	}
	return false;
}

bool Operations::CallOn(const Object& object, std::string_view name, std::int32_t number) {
	for (const auto& component : object.components()) {
		auto* listed = static_cast<IOperations*>(component->type().As(*component, CastTo<IOperations>()));
		if (!listed) continue;
		Operations operations(name);
		listed->ListOperations(operations);
		// The listing only picks the function; the call waits until ListOperations has returned.
		if (!operations.found) continue;
		operations.found(number);
		return true;
	}
	return false;
}

} // namespace velmora
