#pragma once

#include "base/Owned.h"

// Makes a function safe to be called late: it runs only while its owner exists, and holds the owner meanwhile. Also for
// constructors.
template<class Function>
auto WhileAlive(Owned* owner, Function function) {
	return [life = owner->life(), function = std::move(function)](const auto&... values) {
		if (const OwnerHold hold(life); hold) function(values...);
	};
}
