#pragma once

#include "velmora/base/collections/OrderedSlots.h"

#include <initializer_list>

namespace velmora {

// A hash set that iterates in insertion order, by the same rules as OrderedMap.
template<class Key>
class OrderedSet : public OrderedEntries<Key, const Key> {
	using Base = OrderedEntries<Key, const Key>;

public:
	using typename Base::Lookup;
	using value_type = Key;
	using iterator = OrderedIterator<const Key>;
	using const_iterator = iterator;

	OrderedSet() = default;
	OrderedSet(std::initializer_list<Key> keys) {
		for (const Key& key : keys) Add(key);
	}
	OrderedSet(const OrderedSet& other) {
		for (const Key& key : other) Add(key);
	}
	OrderedSet(OrderedSet&& other) noexcept = default;
	OrderedSet& operator=(const OrderedSet& other) { return *this = OrderedSet(other); }
	OrderedSet& operator=(OrderedSet&& other) noexcept = default;

	// Says whether the key was new.
	bool Add(Lookup key) {
		const KeySearch found = FindKey<Key>(this->slots, key);
		if (!found) this->Append(found.hash, Key(key));
		return !found;
	}

	iterator begin() const { return {&this->slots, this->slots.Next(OrderedSlots::None)}; }
	iterator end() const { return {&this->slots, OrderedSlots::None}; }
};

} // namespace velmora
