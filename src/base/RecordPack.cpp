/*
 * Turns a value into bytes and back, guided by the same Shape both times. The bytes carry no names
 * or kinds, so Packer::Put and Unpacker::Take must treat the kinds and members in the same order,
 * and a change to one needs the same change in the other. Numbers are stored as they lie in
 * memory, so both sides must also agree on sizes and byte order.
 */
#include "base/RecordPack.h"

#include <algorithm>
#include <cstring>

namespace {

bool IsSimple(ShapeKind kind) { return kind <= ShapeKind::Enum; }

// Writes behind the bytes that are there already, into room that it makes beforehand: most values take few bytes, so
// that appending each by itself would cost more than copying it.
class Packer {
public:
	explicit Packer(std::string& bytes) : bytes(bytes), used(bytes.size()) { MakeRoom(0); }
	// Until here the string is longer than its content, since the room made ahead counts as part
	// of it. This cuts it to what was written.
	~Packer() { bytes.resize(used); }
	Packer(const Packer&) = delete;
	Packer& operator=(const Packer&) = delete;

	void Put(const Shape& shape, const void* value) {
		void* source = const_cast<void*>(value);
		switch (shape.kind) {
		case ShapeKind::Text: return PutText(*static_cast<const std::string*>(value));
		case ShapeKind::List:
		case ShapeKind::Array: return PutList(shape, source);
		case ShapeKind::Set:
		case ShapeKind::Map: return PutEntries(shape, source);
		case ShapeKind::Record:
			for (const Member& member : shape.table(value).members()) {
				if (!member.constant) Put(*member.shape, member.In(value));
			}
			return;
		case ShapeKind::Pointer:
		case ShapeKind::Optional: {
			const void* held = shape.target(source);
			// A bool takes one byte, which is what TakeFlag reads back.
			PutNumber(held != nullptr);
			if (held) Put(*shape.element, held);
			return;
		}
		case ShapeKind::Json:
		// These two have no packed form of their own and travel as JSON text with its length in
		// front.
		case ShapeKind::Custom: return PutText(WriteValue(shape, value, JsonStyle::Compact));
		default: PutSimple(value, shape.size);
		}
	}

private:
	void MakeRoom(std::size_t size) {
		// At least doubles what is needed, so that many small writes seldom cause a move. With 100
		// bytes used, a capacity of 120 and 30 more to write, the room becomes 260. Bytes written
		// earlier are kept, and the new ones are not zeroed first.
		const std::size_t wanted = std::max(bytes.capacity(), 2 * (used + size));
		bytes.resize_and_overwrite(wanted, [](char*, std::size_t count) { return count; });
	}
	char* Take(std::size_t size) {
		if (used + size > bytes.size()) MakeRoom(size);
		used += size;
		// Good until the next Take, which may move the buffer.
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
		// A copy of known size is no call.
		switch (size) {
		case 1: std::memcpy(Take(1), from, 1); return;
		case 4: std::memcpy(Take(4), from, 4); return;
		default: PutRaw(from, size);
		}
	}
	void PutText(const std::string& text) {
		// The length goes first as a size_t: where that has 8 bytes, "abc" takes 11.
		PutNumber(text.size());
		PutRaw(text.data(), text.size());
	}

	void PutList(const Shape& shape, void* list) {
		const auto [first, count] = shape.elements(list);
		const Shape& element = *shape.element;
		PutNumber(count);
		// Plain elements lie side by side and go in one copy. Three of 4 bytes take 12, behind the
		// count.
		if (IsSimple(element.kind)) return PutRaw(first, count * element.size);
		for (std::size_t i = 0; i < count; ++i) Put(element, static_cast<char*>(first) + i * element.size);
	}

	// Each entry is announced, since a map does not tell beforehand how many there are.
	void PutEntries(const Shape& shape, void* container) {
		struct Context {
			Packer& packer;
			const Shape& shape;
		} context{*this, shape};
		shape.visit(container, &context, [](void* passed, const void* key, void* value) {
			const auto& [packer, shape] = *static_cast<Context*>(passed);
			// Two entries give: true, key, value, true, key, value, false. Where an entry has no
			// value, as in a set, the key stands alone.
			packer.PutNumber(true);
			packer.Put(*shape.key, key);
			if (value) packer.Put(*shape.element, value);
		});
		PutNumber(false);
	}

	std::string& bytes;
	std::size_t used;
};

// Reads from the front of the caller's view and shortens it, so that afterwards the view begins at
// whatever was packed next.
class Unpacker {
public:
	explicit Unpacker(std::string_view& rest) : rest(rest) {}

	void Take(const Shape& shape, void* value) {
		switch (shape.kind) {
		case ShapeKind::Text: *static_cast<std::string*>(value) = TakeText(); return;
		case ShapeKind::List:
		case ShapeKind::Array: return TakeList(shape, value);
		case ShapeKind::Set:
		case ShapeKind::Map: return TakeEntries(shape, value);
		case ShapeKind::Record:
			for (const Member& member : shape.table(value).members()) {
				// Constant members are not in the bytes, so the target keeps its own.
				if (!member.constant) Take(*member.shape, member.In(value));
			}
			return;
		case ShapeKind::Pointer:
		case ShapeKind::Optional:
			if (TakeFlag()) return Take(*shape.element, shape.create(value, nullptr));
			return shape.clear(value);
		case ShapeKind::Json:
		case ShapeKind::Custom: return ReadJsonText(shape, value, TakeText());
		default: TakeRaw(value, shape.size);
		}
	}

private:
	std::string_view TakeBytes(std::size_t size) {
		// Points into the packed bytes without copying them, so it must not outlive them.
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

	void TakeList(const Shape& shape, void* list) {
		const Shape& element = *shape.element;
		// Emptied first, so that the elements are filled from a fresh state and not on top of old
		// content.
		shape.resize(list, 0);
		shape.resize(list, TakeSize());
		const auto [first, count] = shape.elements(list);
		if (IsSimple(element.kind)) return TakeRaw(first, count * element.size);
		for (std::size_t i = 0; i < count; ++i) Take(element, static_cast<char*>(first) + i * element.size);
	}

	void TakeEntries(const Shape& shape, void* container) {
		shape.clear(container);
		std::string text;
		std::uint64_t number = 0;
		// The key needs a place of its own, as its entry does not exist yet. Text goes to the
		// string and everything else to the number, so other keys must be of a plain kind of at
		// most 8 bytes.
		void* const key = shape.key->kind == ShapeKind::Text ? static_cast<void*>(&text) : &number;
		while (TakeFlag()) {
			Take(*shape.key, key);
			// The key has to be read by now, since put uses it to make the place that the value is
			// then read into.
			if (void* value = shape.put(container, key)) Take(*shape.element, value);
		}
	}

	std::string_view& rest;
};

} // namespace

// Adds behind what the string already holds. The Packer is a temporary that ends with this
// statement, so the caller gets the string at its true length.
void PackValue(const Shape& shape, const void* value, std::string& bytes) { Packer(bytes).Put(shape, value); }
void UnpackValue(const Shape& shape, void* value, std::string_view& rest) { Unpacker(rest).Take(shape, value); }
