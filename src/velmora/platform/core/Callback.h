#pragma once

#include <functional>
#include <type_traits>

namespace velmora {

// The callback type of operations that end later. It is optional: Answer skips an empty one.
template<class... T>
using Callback = std::function<void(const T&...)>;

template<class... T>
void Answer(const Callback<T...>& callback, const std::type_identity_t<T>&... values) {
	if (callback) callback(values...);
}

} // namespace velmora
