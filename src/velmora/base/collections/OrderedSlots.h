#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <iterator>
#include <new>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace velmora {

// The type-erased storage of OrderedMap and OrderedSet: slots for entries of one size, their order, and a chained hash
// table over them. Entries never move, so pointers to them stay valid until they are removed.
class OrderedSlots {
public:
	static constexpr std::int32_t None = -1;

	explicit OrderedSlots(std::size_t entrySize) : entrySize(entrySize) {}
	OrderedSlots(OrderedSlots&& other) noexcept;
	OrderedSlots& operator=(OrderedSlots&& other) noexcept;
	~OrderedSlots();

	std::size_t size() const { return size_; }

	// The next slot in use after the given one, None after the last.
	std::int32_t Next(std::int32_t slot) const;

	// The next slot whose key has this hash, None after the last.
	std::int32_t Search(std::uint32_t hash, std::int32_t after = None) const;

	void* At(std::int32_t slot) const {
		const std::uint32_t position = static_cast<std::uint32_t>(slot) + FirstBlock;
		const int block = std::bit_width(position) - std::bit_width(FirstBlock);
		return blocks[static_cast<std::size_t>(block)] + (position - (FirstBlock << block)) * entrySize;
	}

	// Construct an entry at the address that Reserve returns, then link it with Commit. If the constructor throws, the
	// container is unchanged.
	void* Reserve();
	void Commit(std::uint32_t hash);

	using Destroy = void (*)(void* entry);
	// The entry is unlinked before it is destroyed, and its slot is freed only afterwards, because its destructor may
	// call back into the container.
	void Remove(std::int32_t slot, Destroy destroy);
	void DestroyAll(Destroy destroy);
	// Removes all entries and keeps their memory for new ones.
	void Clear(Destroy destroy);

private:
	static constexpr std::uint32_t FirstBlock = 4;
	static constexpr std::int32_t Unlinked = -2;

	struct Node {
		std::uint32_t hash;
		// In use: the next slot in the same bucket, or None. Free: the next slot of the free list, as Unlinked - 1 -
		// slot.
		std::int32_t next;
	};

	void Rehash();

	std::vector<Node> nodes;
	std::vector<std::int32_t> heads;
	std::vector<std::byte*> blocks;
	std::size_t entrySize;
	std::size_t size_ = 0;
	std::int32_t lastFreed = None;
};

std::uint32_t MixKey(std::uint64_t key);
std::uint32_t MixKey(std::string_view key);

// Strings, integers, enumerations and pointers (raw or smart) work as keys directly. Any other type needs a free
// function KeyHash that returns a std::uint64_t.
template<class Key>
std::uint32_t HashOfKey(const Key& key) {
	if constexpr (std::is_convertible_v<const Key&, std::string_view>)
		return MixKey(std::string_view(key));
	else if constexpr (std::is_integral_v<Key> || std::is_enum_v<Key>)
		return MixKey(static_cast<std::uint64_t>(key));
	else if constexpr (std::is_pointer_v<Key>)
		return MixKey(reinterpret_cast<std::uint64_t>(key));
	else if constexpr (requires { reinterpret_cast<std::uint64_t>(key.get()); })
		return MixKey(reinterpret_cast<std::uint64_t>(key.get()));
	else
		return MixKey(static_cast<std::uint64_t>(KeyHash(key)));
}

// The result of a lookup: the key's slot, or None, and its hash.
struct KeySearch {
	std::int32_t slot;
	std::uint32_t hash;
	explicit operator bool() const { return slot != OrderedSlots::None; }
};

// Heterogeneous lookup: string keys are found by std::string_view.
template<class Key>
using KeyLookup = std::conditional_t<std::is_convertible_v<const Key&, std::string_view>, std::string_view, const Key&>;

// Every entry begins with its key, so this is instantiated once per key type, whatever the value type.
template<class Key>
KeySearch FindKey(const OrderedSlots& slots, KeyLookup<Key> key) {
	const std::uint32_t hash = HashOfKey(key);
	std::int32_t slot = slots.Search(hash);
	while (slot != OrderedSlots::None && !(*static_cast<const Key*>(slots.At(slot)) == key)) {
		slot = slots.Search(hash, slot);
	}
	return {slot, hash};
}

extern template KeySearch FindKey<std::string>(const OrderedSlots& slots, std::string_view key);

// Iterates over the slots in use. It holds an index, so insertions and removals do not invalidate it.
template<class Entry>
class OrderedIterator {
public:
	using iterator_category = std::forward_iterator_tag;
	using value_type = std::remove_const_t<Entry>;
	using difference_type = std::ptrdiff_t;
	using pointer = Entry*;
	using reference = Entry&;

	OrderedIterator() = default;
	OrderedIterator(const OrderedSlots* slots, std::int32_t slot) : slots(slots), slot(slot) {}

	Entry& operator*() const { return *static_cast<Entry*>(slots->At(slot)); }
	Entry* operator->() const { return &**this; }
	OrderedIterator& operator++() {
		slot = slots->Next(slot);
		return *this;
	}
	OrderedIterator operator++(int) {
		OrderedIterator before = *this;
		++*this;
		return before;
	}
	bool operator==(const OrderedIterator& other) const { return slot == other.slot; }

private:
	const OrderedSlots* slots = nullptr;
	std::int32_t slot = OrderedSlots::None;
};

// What OrderedMap and OrderedSet have in common. An entry is the key itself or a struct that begins with it.
template<class Key, class Entry>
class OrderedEntries {
public:
	using Lookup = KeyLookup<Key>;

	std::size_t size() const { return slots.size(); }
	bool empty() const { return size() == 0; }
	bool Contains(Lookup key) const { return bool(FindKey<Key>(slots, key)); }

	bool Remove(Lookup key) {
		const KeySearch found = FindKey<Key>(slots, key);
		if (found) slots.Remove(found.slot, &DestroyEntry);
		return bool(found);
	}

	void Clear() { slots.Clear(&DestroyEntry); }

protected:
	OrderedEntries() : slots(sizeof(Entry)) { static_assert(alignof(Entry) <= __STDCPP_DEFAULT_NEW_ALIGNMENT__); }
	OrderedEntries(OrderedEntries&& other) noexcept = default;
	OrderedEntries& operator=(OrderedEntries&& other) noexcept {
		OrderedEntries old(std::move(*this));
		slots = std::move(other.slots);
		return *this;
	}
	~OrderedEntries() { slots.DestroyAll(&DestroyEntry); }

	template<class... Parts>
	Entry& Append(std::uint32_t hash, Parts&&... parts) {
		auto* entry = new (slots.Reserve()) Entry{std::forward<Parts>(parts)...};
		slots.Commit(hash);
		return *entry;
	}

	OrderedSlots slots;

private:
	static void DestroyEntry(void* entry) { static_cast<Entry*>(entry)->~Entry(); }
};

} // namespace velmora
