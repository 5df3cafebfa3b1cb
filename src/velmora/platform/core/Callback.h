#pragma once

#include "velmora/engine/Log.h"

#include <functional>
#include <type_traits>

namespace velmora {

// The callback type of operations that end later. It is optional: Answer skips an empty one. What it throws is logged,
// since the service still has to finish its own work.
template<class... T>
using Callback = std::function<void(const T&...)>;

template<class... T>
void Answer(const Callback<T...>& callback, const std::type_identity_t<T>&... values) {
	if (callback) Log::Guard("a callback", [&] { callback(values...); });
}

} // namespace velmora
