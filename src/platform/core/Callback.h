#pragma once

#include <functional>
#include <type_traits>

namespace Velmora {

// How services answer. Who does not care for an answer leaves its callback out.
template<class... T>
using Callback = std::function<void(const T&...)>;

template<class... T>
void Answer(const Callback<T...>& callback, const std::type_identity_t<T>&... values) {
	if (callback) callback(values...);
}

} // namespace Velmora
