#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/text/Format.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace critters {

[[noreturn]] void ThrowDuplicateKey(const std::string& key);

// Repositories store their records in a list and find them by a map. This fills the map from the list. Throws
// ArgumentException if two records have the same key, and removes null records. Call it again after adding records to
// the list.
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

// The opposite: replaces the list by the records of the map.
template<class Key, class T>
void BakeLookup(std::vector<std::shared_ptr<T>>& records, const OrderedMap<Key, std::shared_ptr<T>>& lookup) {
	records.clear();
	for (const auto& [key, record] : lookup) records.push_back(record);
}

} // namespace critters
