#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/time/DateTime.h"

#include <string>
#include <vector>

namespace critters {

// Stores fetched values by key. Values are fresh for one hour (TTL), measured by the device's clock, but can be read at
// any time.
template<class T>
class ClientCache {
public:
	static constexpr double FreshHours = 1;

	bool IsCached(const std::string& key) const {
		const CacheEntry* entry = cache.Find(key);
		return entry && (DateTime::UtcNow() - entry->timestamp).totalHours() <= FreshHours;
	}
	// Returns the keys that must be fetched.
	std::vector<std::string> ToMissingAndOutdated(std::vector<std::string> items) const {
		std::erase_if(items, [this](const std::string& key) { return IsCached(key); });
		return items;
	}
	void UpdateCache(const OrderedMap<std::string, T>& values) {
		for (const auto& [key, value] : values) cache.Set(key, {DateTime::UtcNow(), value});
	}
	// Returns an empty value if the key is missing.
	T Get(const std::string& key) const { return cache.ValueOr(key, {}).value; }
	// Keys without a value are omitted.
	OrderedMap<std::string, T> GetMany(const std::vector<std::string>& keys) const {
		OrderedMap<std::string, T> values;
		for (const std::string& key : keys) {
			if (cache.Contains(key)) values.Set(key, Get(key));
		}
		return values;
	}
	void Clear() { cache.Clear(); }

private:
	struct CacheEntry {
		DateTime timestamp;
		T value{};
	};

	OrderedMap<std::string, CacheEntry> cache;
};

} // namespace critters
