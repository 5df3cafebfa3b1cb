#pragma once

#include <string>
#include <type_traits>
#include <utility>

template<class T>
bool SameValue(const T& left, const T& right);

template<class T>
inline constexpr bool isPair = false;
template<class First, class Second>
inline constexpr bool isPair<std::pair<First, Second>> = true;

// Whether setting a value changes nothing. Numbers, texts and pairs compare by value, two not-a-numbers are the same,
// references by identity. A list held by value is never the same: whoever sets one has changed it.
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
