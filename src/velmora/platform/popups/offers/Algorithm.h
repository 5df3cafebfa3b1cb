#pragma once

#include "velmora/base/Exception.h"
#include "velmora/platform/popups/offers/Sequence.h"

#include <algorithm>
#include <cstdint>
#include <memory>
#include <type_traits>
#include <vector>

// Search, filter and mapping functions for lists of offers and products. Throws ArgumentException with the parameter's
// name for an empty function. Lazy sequences refer to their list, which must outlive them.
namespace velmora::Popups::Algorithm {

// std::type_identity_t lets the compiler deduce T from the list, so that lambdas can be passed.
template<class T>
using Predicate = std::function<bool(const std::type_identity_t<T>&)>;

template<class T>
struct SeparateResult {
	std::vector<T> included;
	std::vector<T> excluded;
};

template<class Signature>
void RequireFunction(const std::function<Signature>& function, const char* parameterName) {
	if (!function) throw ArgumentException(parameterName);
}

template<class T>
std::optional<T> FindIf(const Predicate<T>& func, const std::vector<T>& list) {
	RequireFunction(func, "func");
	const auto found = std::ranges::find_if(list, func);
	return found == list.end() ? std::nullopt : std::optional(*found);
}

// Lazy: even an empty function throws only when iterating.
template<class T>
Sequence<T> FilterBy(Predicate<T> func, const std::vector<T>& list [[clang::lifetimebound]]) {
	return Sequence<T>([func = std::move(func), &list, index = std::size_t{0}]() mutable -> std::optional<T> {
		RequireFunction(func, "func");
		while (index < list.size())
			if (const T& item = list[index++]; func(item)) return item;
		return std::nullopt;
	});
}

// Lazy: calls the function once for each element.
template<class T>
Sequence<T> Generate(std::function<T()> func, std::uint32_t times) {
	return Sequence<T>([func = std::move(func), left = times]() mutable -> std::optional<T> {
		RequireFunction(func, "func");
		if (left == 0) return std::nullopt;
		--left;
		return func();
	});
}

// Lazy, for the list's current number of elements. Can be iterated only once; a second iteration throws.
template<class TItem, class TResult>
Sequence<TResult> Transform(
	const std::vector<TItem>& list [[clang::lifetimebound]], std::function<TResult(const TItem&)> func) {
	RequireFunction(func, "func");
	const auto step = [&list, func = std::move(func), index = std::make_shared<std::size_t>()] {
		return func(list.at((*index)++));
	};
	return Generate<TResult>(step, static_cast<std::uint32_t>(list.size()));
}

template<class T>
std::vector<T> ToList(const Sequence<T>& enumerable) {
	std::vector<T> list;
	for (const T& item : enumerable) list.push_back(item);
	return list;
}

template<class T>
std::optional<std::vector<T>> ToList(const std::optional<Sequence<T>>& enumerable) {
	return enumerable ? std::optional(ToList(*enumerable)) : std::nullopt;
}

template<class T>
SeparateResult<T> SeparateBy(const Predicate<T>& includeFunc, const std::vector<T>& list) {
	RequireFunction(includeFunc, "includeFunc");
	SeparateResult<T> result;
	for (const T& item : list) (includeFunc(item) ? result.included : result.excluded).push_back(item);
	return result;
}

// Uses the type's operator ==. Offers, for example, are equal if their ids are.
template<class T>
bool Equals(const T& x, const T& y) {
	return x == y;
}

// Returns -1 when the list does not contain the value.
template<class T>
int IndexOf(const std::vector<T>& list, const std::type_identity_t<T>& value) {
	const auto found = std::ranges::find_if(list, [&](const T& item) { return Algorithm::Equals(item, value); });
	return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

} // namespace velmora::Popups::Algorithm
