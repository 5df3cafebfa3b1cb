#pragma once

#include "base/OrderedSlots.h"

#include <initializer_list>

[[noreturn]] void ThrowMissingKey();

template<class Key, class Value>
struct OrderedMapEntry {
	const Key key;
	Value value;
};

// A map that is walked in the order of insertion. Replacing a value keeps its place; after a removal the next insertion
// takes the place freed last. Roster order, battle targets and hashes depend on that. Walking it by a range-for stays
// sound when entries are added or removed meanwhile, and pointers to values stay good until their entry is removed.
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
		for (const Entry& entry : entries) {
			Set(entry.key, entry.value);
		}
	}
	OrderedMap(const OrderedMap& other) {
		for (const Entry& entry : other) {
			Set(entry.key, entry.value);
		}
	}
	OrderedMap(OrderedMap&& other) noexcept = default;
	OrderedMap& operator=(const OrderedMap& other) { return *this = OrderedMap(other); }
	OrderedMap& operator=(OrderedMap&& other) noexcept = default;

	// The value, or null when there is none.
	Value* Find(Lookup key) { return ValueAt(this->SlotOf(key, HashOfKey(key))); }
	const Value* Find(Lookup key) const { return ValueAt(this->SlotOf(key, HashOfKey(key))); }

	// The value; throws ArgumentException when there is none.
	Value& At(Lookup key) { return Present(Find(key)); }
	const Value& At(Lookup key) const { return Present(Find(key)); }

	Value ValueOr(Lookup key, Value fallback) const {
		const Value* value = Find(key);
		return value ? *value : std::move(fallback);
	}

	// The value, made first when there is none.
	Value& operator[](Lookup key) {
		const std::uint32_t hash = HashOfKey(key);
		Value* value = ValueAt(this->SlotOf(key, hash));
		return value ? *value : this->Append(hash, Key(key), Value()).value;
	}

	void Set(Lookup key, Value value) {
		const std::uint32_t hash = HashOfKey(key);
		if (Value* present = ValueAt(this->SlotOf(key, hash))) {
			*present = std::move(value);
			return;
		}
		this->Append(hash, Key(key), std::move(value));
	}

	// Leaves a present value alone and says whether the new one was added.
	bool TryAdd(Lookup key, Value value) {
		const std::uint32_t hash = HashOfKey(key);
		if (this->SlotOf(key, hash) != OrderedSlots::None) {
			return false;
		}
		this->Append(hash, Key(key), std::move(value));
		return true;
	}

	iterator begin() { return {&this->slots, this->slots.Next(OrderedSlots::None)}; }
	iterator end() { return {&this->slots, OrderedSlots::None}; }
	const_iterator begin() const { return {&this->slots, this->slots.Next(OrderedSlots::None)}; }
	const_iterator end() const { return {&this->slots, OrderedSlots::None}; }

private:
	Value* ValueAt(std::int32_t slot) const {
		return slot == OrderedSlots::None ? nullptr : &this->EntryAt(slot).value;
	}

	template<class Found>
	static Found& Present(Found* value) {
		if (!value) {
			ThrowMissingKey();
		}
		return *value;
	}
};
