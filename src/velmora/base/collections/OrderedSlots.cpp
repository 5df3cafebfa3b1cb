/*
 * Entries live in blocks that double in size and never move, while nodes holds the hash and link
 * of a slot and heads the first slot of a hash bucket. An insertion calls Reserve, constructs the
 * entry and calls Commit, which works out the same slot again, so nothing may change the container
 * in between. Freed slots form a last-in, first-out list threaded through the nodes. Iteration
 * follows slot numbers, not the bucket chains.
 */
#include "velmora/base/collections/OrderedSlots.h"

#include "velmora/base/Exception.h"
#include "velmora/base/collections/OrderedMap.h"

#include <cstring>

namespace velmora {

OrderedSlots::OrderedSlots(OrderedSlots&& other) noexcept : entrySize(other.entrySize) { *this = std::move(other); }

// Swaps, so the source receives the old contents. entrySize stays behind, so both sides must store
// entries of the same size.
OrderedSlots& OrderedSlots::operator=(OrderedSlots&& other) noexcept {
	std::swap(nodes, other.nodes);
	std::swap(heads, other.heads);
	std::swap(blocks, other.blocks);
	std::swap(size_, other.size_);
	std::swap(lastFreed, other.lastFreed);
	return *this;
}

OrderedSlots::~OrderedSlots() {
	for (std::byte* block : blocks) ::operator delete(block);
}

std::int32_t OrderedSlots::Next(std::int32_t slot) const {
	const auto count = static_cast<std::int32_t>(nodes.size());
	while (++slot < count) {
		// Slots in use link to None or to a slot number; free and unlinked ones hold -2 or less.
		if (nodes[static_cast<std::size_t>(slot)].next >= None) return slot;
	}
	return None;
}

std::int32_t OrderedSlots::Search(std::uint32_t hash, std::int32_t after) const {
	if (heads.empty()) return None;
	std::int32_t slot = after == None ? heads[hash & (heads.size() - 1)] : nodes[static_cast<std::size_t>(after)].next;
	while (slot != None && nodes[static_cast<std::size_t>(slot)].hash != hash) {
		slot = nodes[static_cast<std::size_t>(slot)].next;
	}
	return slot;
}

void* OrderedSlots::Reserve() {
	if (lastFreed != None) return At(lastFreed);
	// Two blocks hold 4 + 8 entries: (4 << 2) - 4 = 12.
	const std::size_t capacity = (FirstBlock << blocks.size()) - FirstBlock;
	if (nodes.size() == capacity) {
		blocks.reserve(blocks.size() + 1);
		blocks.push_back(static_cast<std::byte*>(::operator new((FirstBlock << blocks.size()) * entrySize)));
	}
	// Room is made here so that Commit has nothing left to allocate once the entry is constructed.
	nodes.reserve((FirstBlock << blocks.size()) - FirstBlock);
	if (nodes.size() >= heads.size()) Rehash();
	return At(static_cast<std::int32_t>(nodes.size()));
}

void OrderedSlots::Commit(std::uint32_t hash) {
	std::int32_t slot = lastFreed;
	if (slot == None) {
		slot = static_cast<std::int32_t>(nodes.size());
		nodes.push_back({});
	} else {
		// Decodes the free list link: slot 5 is stored as -2 - 1 - 5 = -8, and None as -2.
		lastFreed = Unlinked - 1 - nodes[static_cast<std::size_t>(slot)].next;
	}
	std::int32_t& head = heads[hash & (heads.size() - 1)];
	nodes[static_cast<std::size_t>(slot)] = {hash, head};
	head = slot;
	++size_;
}

void OrderedSlots::Remove(std::int32_t slot, Destroy destroy) {
	Node& node = nodes[static_cast<std::size_t>(slot)];
	std::int32_t* link = &heads[node.hash & (heads.size() - 1)];
	while (*link != slot) link = &nodes[static_cast<std::size_t>(*link)].next;
	*link = node.next;
	node.next = Unlinked;
	--size_;

	destroy(At(slot));
	// Looked up again, because destroy may have added entries and so moved the nodes.
	nodes[static_cast<std::size_t>(slot)].next = Unlinked - 1 - lastFreed;
	lastFreed = slot;
}

void OrderedSlots::DestroyAll(Destroy destroy) {
	for (std::int32_t slot = Next(None); slot != None; slot = Next(slot)) destroy(At(slot));
}

void OrderedSlots::Clear(Destroy destroy) {
	for (std::int32_t slot = Next(None); slot != None; slot = Next(slot)) Remove(slot, destroy);
	// A destructor may have added new entries.
	if (size_ > 0) return;
	nodes.clear();
	heads.assign(heads.size(), None);
	lastFreed = None;
}

void OrderedSlots::Rehash() {
	heads.assign(heads.empty() ? FirstBlock : 2 * heads.size(), None);
	for (std::int32_t slot = Next(None); slot != None; slot = Next(slot)) {
		Node& node = nodes[static_cast<std::size_t>(slot)];
		std::int32_t& head = heads[node.hash & (heads.size() - 1)];
		node.next = head;
		head = slot;
	}
}

std::uint32_t MixKey(std::uint64_t key) {
	key ^= key >> 32;
	key *= 0x9E3779B97F4A7C15;
	key ^= key >> 29;
	key *= 0xBF58476D1CE4E5B9;
	return static_cast<std::uint32_t>(key >> 32);
}

std::uint32_t MixKey(std::string_view key) {
	// The last word is padded with zeros, so the length is mixed in to set apart keys that differ
	// only in trailing nulls.
	std::uint64_t mixed = key.size();
	while (!key.empty()) {
		std::uint64_t word = 0;
		const std::size_t length = key.size() < sizeof(word) ? key.size() : sizeof(word);
		std::memcpy(&word, key.data(), length);
		mixed = (mixed ^ word) * 0x9E3779B97F4A7C15;
		mixed ^= mixed >> 32;
		key.remove_prefix(length);
	}
	return MixKey(mixed);
}

template KeySearch FindKey<std::string>(const OrderedSlots& slots, std::string_view key);

void ThrowMissingKey() { throw ArgumentException("the map has no such key"); }

} // namespace velmora
