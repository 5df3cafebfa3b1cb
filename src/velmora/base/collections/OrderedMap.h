#pragma once

#include "velmora/base/collections/OrderedSlots.h"

#include <initializer_list>

namespace velmora {

[[noreturn]] void ThrowMissingKey();

template<class Key, class Value>
struct OrderedMapEntry {
	const Key key;
	Value value;
};

// A hash map that iterates in insertion order. Replacing a value keeps its position; after a removal, the next
// insertion reuses the slot freed last. Roster order, battle targets and hashes depend on that. Entries may be added or
// removed during iteration, and pointers to values stay valid until their entry is removed.
template<class Key, class Value>
class OrderedMap : public OrderedEntries<Key, OrderedMapEntry<Key, Value>> {
	using Base = OrderedEntries<Key, OrderedMapEntry<Key, Value>>;

public:
	using Entry = OrderedMapEntry<Key, Value>;
	using typename Base::Lookup;
	using value_type = Entry;
	using iterator = OrderedIterator<Entry>;
	using const_iterator = OrderedIterator<const Entry>;

	OrderedMap() = default;
	OrderedMap(std::initializer_list<Entry> entries) {
		for (const Entry& entry : entries) Set(entry.key, entry.value);
	}
	OrderedMap(const OrderedMap& other) {
		for (const Entry& entry : other) Set(entry.key, entry.value);
	}
	OrderedMap(OrderedMap&& other) noexcept = default;
	OrderedMap& operator=(const OrderedMap& other) { return *this = OrderedMap(other); }
	OrderedMap& operator=(OrderedMap&& other) noexcept = default;

	// The value, or null when there is none.
	Value* Find(Lookup key) { return ValueAt(FindKey<Key>(this->slots, key)); }
	const Value* Find(Lookup key) const { return ValueAt(FindKey<Key>(this->slots, key)); }

	// The value; throws ArgumentException when there is none.
	Value& At(Lookup key) { return Present(Find(key)); }
	const Value& At(Lookup key) const { return Present(Find(key)); }

	Value ValueOr(Lookup key, Value fallback) const {
		const Value* value = Find(key);
		return value ? *value : std::move(fallback);
	}

	// The value, default-constructed first when the key is missing.
	Value& operator[](Lookup key) {
		const KeySearch found = FindKey<Key>(this->slots, key);
		return found ? *ValueAt(found) : this->Append(found.hash, Key(key), Value()).value;
	}

	void Set(Lookup key, Value value) {
		const KeySearch found = FindKey<Key>(this->slots, key);
		if (found)
			*ValueAt(found) = std::move(value);
		else
			this->Append(found.hash, Key(key), std::move(value));
	}

	// Leaves a present value alone and says whether the new one was added.
	bool TryAdd(Lookup key, Value value) {
		const KeySearch found = FindKey<Key>(this->slots, key);
		if (!found) this->Append(found.hash, Key(key), std::move(value));
		return !found;
	}

	iterator begin() { return {&this->slots, this->slots.Next(OrderedSlots::None)}; }
	iterator end() { return {&this->slots, OrderedSlots::None}; }
	const_iterator begin() const { return {&this->slots, this->slots.Next(OrderedSlots::None)}; }
	const_iterator end() const { return {&this->slots, OrderedSlots::None}; }

private:
	Value* ValueAt(KeySearch found) const {
		return found ? &static_cast<Entry*>(this->slots.At(found.slot))->value : nullptr;
	}

	template<class Found>
	static Found& Present(Found* value) {
		if (!value) ThrowMissingKey();
		return *value;
	}
};

} // namespace velmora
