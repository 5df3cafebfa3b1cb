#pragma once

#include <string>
#include <type_traits>
#include <utility>

namespace velmora {

template<class T>
bool SameValue(const T& left, const T& right);

template<class T>
inline constexpr bool isPair = false;
template<class First, class Second>
inline constexpr bool isPair<std::pair<First, Second>> = true;

// The equality by which an event decides that nothing changed. Numbers, strings and pairs compare by value, NaN equals
// NaN, pointers compare by identity. Containers never compare equal: setting one always notifies.
template<class T>
bool SameValue(const T& left, const T& right) {
	if constexpr (std::is_floating_point_v<T>)
		return left == right || (left != left && right != right);
	else if constexpr (isPair<T>)
		return SameValue(left.first, right.first) && SameValue(left.second, right.second);
	else if constexpr (requires { left.begin(); } && !std::is_convertible_v<T, std::string_view>)
		return false;
	else if constexpr (requires { left == right; })
		return left == right;
	else
		return false;
}

} // namespace velmora
