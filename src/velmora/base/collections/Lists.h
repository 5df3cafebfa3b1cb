#pragma once

#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"

#include <algorithm>
#include <functional>
#include <optional>
#include <ranges>

namespace velmora {

// List algorithms that the standard library lacks.

// Strings, pointers and optionals have an empty value that can mean "no item".
template<class T>
inline constexpr bool canBeNothing = std::is_convertible_v<std::nullopt_t, T> ||
	std::is_convertible_v<std::nullptr_t, T> || std::is_same_v<T, std::string>;

template<class T>
bool IsNothing(const T& value) {
	if constexpr (canBeNothing<T>)
		return value == T();
	else
		return false;
}

// The result when there is no item to return. Types without an empty value throw InvalidOperationException.
template<class T>
const T& NoItem(const char* problem) {
	if constexpr (canBeNothing<T>) {
		static const T nothing{};
		return nothing;
	} else {
		throw InvalidOperationException(problem);
	}
}

// Of equal keys the first wins. An empty key wins only when all keys are empty.
template<class T, class KeyOf, class IsBetter>
const T& BestBy(const std::vector<T>& items, KeyOf keyOf, IsBetter isBetter) {
	if (items.empty()) return NoItem<T>("Sequence contains no elements");
	const T* best = &items.front();
	auto bestKey = std::invoke(keyOf, *best);
	for (const T& item : items | std::views::drop(1)) {
		auto key = std::invoke(keyOf, item);
		if (IsNothing(bestKey) || (!IsNothing(key) && isBetter(key, bestKey))) {
			best = &item;
			bestKey = std::move(key);
		}
	}
	return *best;
}

// The item with the smallest or largest key, the first of equal ones.
template<class T, class KeyOf, class IsLess = std::less<>>
const T& MinBy(const std::vector<T>& items, KeyOf keyOf, IsLess isLess = {}) {
	return BestBy(items, keyOf, isLess);
}
template<class T, class KeyOf, class IsLess = std::less<>>
const T& MaxBy(const std::vector<T>& items, KeyOf keyOf, IsLess isLess = {}) {
	return BestBy(items, keyOf, [&isLess](const auto& key, const auto& best) { return isLess(best, key); });
}

// Removes in constant time by swapping with the last item, so the order changes.
template<class T>
void SwapRemoveAt(std::vector<T>& items, std::size_t index) {
	if (index >= items.size()) throw ArgumentException("index: the list has no item " + ToText(index));
	std::swap(items[index], items.back());
	items.pop_back();
}

// Copies between lists of equal length. Different lengths throw and leave the target unchanged.
template<class Source, class Target>
void CopyIntoReadOnly(const Source& source, Target& target) {
	if (source.size() != target.size()) throw OverflowException("Target collection smaller than source");
	std::ranges::copy(source, target.begin());
}

// Joins the items into one string, without spaces: 1,2,3.
template<class Items>
std::string AsArrayItems(const Items& items, std::string_view separator = ",") {
	std::vector<std::string> texts;
	for (const auto& item : items) texts.push_back(ToText(item));
	return Join(texts, separator);
}

} // namespace velmora
