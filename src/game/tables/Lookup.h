#pragma once

#include "base/collections/OrderedMap.h"
#include "base/text/Format.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

[[noreturn]] void ThrowDuplicateKey(const std::string& key);

// Repositories keep their records in a list and find them by key. Fills the look-up with the list's records in their
// order; two with the same key throw ArgumentException. Absent records, which data from outside may hold, leave the
// list. Records that arrive later join the list as well, so this may be done again at any time.
template<class Key, class T, class KeyOf>
void FillLookup(OrderedMap<Key, std::shared_ptr<T>>& lookup, std::vector<std::shared_ptr<T>>& records, KeyOf keyOf) {
	std::erase(records, nullptr);
	lookup.Clear();
	for (const std::shared_ptr<T>& record : records) {
		if (!lookup.TryAdd(std::invoke(keyOf, *record), record)) {
			ThrowDuplicateKey(ToText(std::invoke(keyOf, *record)));
		}
	}
}

// The way back: the list becomes the look-up's records, in their order.
template<class Key, class T>
void BakeLookup(std::vector<std::shared_ptr<T>>& records, const OrderedMap<Key, std::shared_ptr<T>>& lookup) {
	records.clear();
	for (const auto& [key, record] : lookup) records.push_back(record);
}
