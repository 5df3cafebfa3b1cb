/*
 * Turns described values into a compact byte string and back. Packer and Unpacker mirror each
 * other over the same descriptors: outside embedded JSON, neither names nor types are written, so
 * both must visit the same members in the same order, and a change to one needs its match in the
 * other. Numbers and sizes are stored as they lie in memory, so writer and reader must agree on
 * byte order and the width of size_t. Text and lists carry a leading size, entries and held
 * objects a leading flag.
 */
#include "velmora/base/records/RecordPack.h"

#include <algorithm>
#include <cstring>

namespace velmora {

namespace {

bool IsSimple(TypeKind kind) { return kind <= TypeKind::Enum; }

// Appends to the buffer through space that it reserves in advance: most values take few bytes, so a std::string::append
// for each would cost more than the copy.
class Packer {
public:
	// Starts after the bytes already in the string, so packed values can be appended one behind
	// another.
	explicit Packer(std::string& bytes) : bytes(bytes), used(bytes.size()) { MakeRoom(0); }
	~Packer() { bytes.resize(used); }
	Packer(const Packer&) = delete;
	Packer& operator=(const Packer&) = delete;

	void Put(const TypeDescriptor& descriptor, const void* value) {
		void* source = const_cast<void*>(value);
		switch (descriptor.kind) {
		case TypeKind::Text: return PutText(*static_cast<const std::string*>(value));
		case TypeKind::List:
		case TypeKind::Array: return PutList(descriptor, source);
		case TypeKind::Set:
		case TypeKind::Map: return PutEntries(descriptor, source);
		case TypeKind::Record:
			for (const Member& member : descriptor.table(value).members()) {
				if (!member.constant) Put(*member.descriptor, member.In(value));
			}
			return;
		case TypeKind::Pointer:
		case TypeKind::Optional: {
			const void* held = descriptor.target(source);
			// A bool takes one byte here, which is what TakeFlag reads back.
			PutNumber(held != nullptr);
			if (held) Put(*descriptor.element, held);
			return;
		}
		case TypeKind::Json:
		// These kinds are stored as sized JSON text, which Unpacker passes to ReadJsonText.
		case TypeKind::Custom: return PutText(WriteValue(descriptor, value, JsonStyle::Compact));
		default: PutSimple(value, descriptor.size);
		}
	}

private:
	void MakeRoom(std::size_t size) {
		// Doubling keeps regrowth rare: with 100 bytes used and 28 more needed, the string becomes
		// at least 256 long.
		const std::size_t wanted = std::max(bytes.capacity(), 2 * (used + size));
		bytes.resize_and_overwrite(wanted, [](char*, std::size_t count) { return count; });
	}
	// The returned pointer is good until the next Take, which may move the buffer.
	char* Take(std::size_t size) {
		if (used + size > bytes.size()) MakeRoom(size);
		used += size;
		return bytes.data() + used - size;
	}

	template<class Number>
	void PutNumber(Number number) {
		std::memcpy(Take(sizeof number), &number, sizeof number);
	}
	void PutRaw(const void* from, std::size_t size) {
		if (size > 0) std::memcpy(Take(size), from, size);
	}
	void PutSimple(const void* from, std::size_t size) {
		// A memcpy of constant size is inlined.
		switch (size) {
		case 1: std::memcpy(Take(1), from, 1); return;
		case 4: std::memcpy(Take(4), from, 4); return;
		default: PutRaw(from, size);
		}
	}
	void PutText(const std::string& text) {
		PutNumber(text.size());
		PutRaw(text.data(), text.size());
	}

	void PutList(const TypeDescriptor& descriptor, void* list) {
		const auto [first, count] = descriptor.elements(list);
		const TypeDescriptor& element = *descriptor.element;
		PutNumber(count);
		// Simple elements go out as one block: three 4-byte numbers take 12 bytes after the count.
		if (IsSimple(element.kind)) return PutRaw(first, count * element.size);
		for (std::size_t i = 0; i < count; ++i) Put(element, static_cast<char*>(first) + i * element.size);
	}

	// A flag precedes each entry, since the descriptor cannot tell a map's size.
	void PutEntries(const TypeDescriptor& descriptor, void* container) {
		struct Context {
			Packer& packer;
			const TypeDescriptor& descriptor;
		} context{*this, descriptor};
		descriptor.visit(container, &context, [](void* passed, const void* key, void* value) {
			const auto& [packer, descriptor] = *static_cast<Context*>(passed);
			packer.PutNumber(true);
			packer.Put(*descriptor.key, key);
			// Nothing marks a missing value, so this must agree with the null that put returns in
			// TakeEntries.
			if (value) packer.Put(*descriptor.element, value);
		});
		// Ends the entries; an empty container is this single byte.
		PutNumber(false);
	}

	std::string& bytes;
	std::size_t used;
};

class Unpacker {
public:
	// Holds the caller's view by reference, so afterwards that view begins at the first unread
	// byte.
	explicit Unpacker(std::string_view& rest) : rest(rest) {}

	void Take(const TypeDescriptor& descriptor, void* value) {
		switch (descriptor.kind) {
		case TypeKind::Text: *static_cast<std::string*>(value) = TakeText(); return;
		case TypeKind::List:
		case TypeKind::Array: return TakeList(descriptor, value);
		case TypeKind::Set:
		case TypeKind::Map: return TakeEntries(descriptor, value);
		case TypeKind::Record:
			for (const Member& member : descriptor.table(value).members()) {
				if (!member.constant) Take(*member.descriptor, member.In(value));
			}
			return;
		case TypeKind::Pointer:
		case TypeKind::Optional:
			if (TakeFlag()) return Take(*descriptor.element, descriptor.create(value, nullptr));
			return descriptor.clear(value);
		case TypeKind::Json:
		case TypeKind::Custom: return ReadJsonText(descriptor, value, TakeText());
		default: TakeRaw(value, descriptor.size);
		}
	}

private:
	std::string_view TakeBytes(std::size_t size) {
		const std::string_view taken = rest.substr(0, size);
		rest.remove_prefix(size);
		return taken;
	}
	void TakeRaw(void* to, std::size_t size) {
		if (size > 0) std::memcpy(to, TakeBytes(size).data(), size);
	}
	bool TakeFlag() { return TakeBytes(1).front() != 0; }
	std::size_t TakeSize() {
		std::size_t size = 0;
		TakeRaw(&size, sizeof size);
		return size;
	}
	std::string_view TakeText() { return TakeBytes(TakeSize()); }

	void TakeList(const TypeDescriptor& descriptor, void* list) {
		const TypeDescriptor& element = *descriptor.element;
		// Emptying a list first gives fresh elements, so JSON read into them cannot merge with old
		// content.
		descriptor.resize(list, 0);
		descriptor.resize(list, TakeSize());
		const auto [first, count] = descriptor.elements(list);
		if (IsSimple(element.kind)) return TakeRaw(first, count * element.size);
		for (std::size_t i = 0; i < count; ++i) Take(element, static_cast<char*>(first) + i * element.size);
	}

	void TakeEntries(const TypeDescriptor& descriptor, void* container) {
		descriptor.clear(container);
		std::string text;
		std::uint64_t number = 0;
		// A key is unpacked before put can place it: text into the string, a number into the
		// leading bytes of a 64-bit integer.
		void* const key = descriptor.key->kind == TypeKind::Text ? static_cast<void*>(&text) : &number;
		while (TakeFlag()) {
			Take(*descriptor.key, key);
			if (void* value = descriptor.put(container, key)) Take(*descriptor.element, value);
		}
	}

	std::string_view& rest;
};

} // namespace

void PackValue(const TypeDescriptor& descriptor, const void* value, std::string& bytes) {
	// The temporary Packer is destroyed at the end of this statement, which trims the reserved
	// space before the caller sees the string.
	Packer(bytes).Put(descriptor, value);
}
void UnpackValue(const TypeDescriptor& descriptor, void* value, std::string_view& rest) {
	Unpacker(rest).Take(descriptor, value);
}

} // namespace velmora
