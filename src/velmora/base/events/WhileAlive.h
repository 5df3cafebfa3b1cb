#pragma once

#include "velmora/base/Owned.h"

namespace velmora {

// Wraps a callback that may outlive its owner: it runs only while the owner exists, and keeps it alive during the call.
// Unlike a weak_ptr, it can be used in constructors.
template<class Function>
auto WhileAlive(Owned* owner, Function function) {
	return [life = owner->life(), function = std::move(function)](const auto&... values) {
		if (const OwnerHold hold(life); hold) function(values...);
	};
}

} // namespace velmora
