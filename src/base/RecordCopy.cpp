/*
 * Copies and compares values whose type is known at run time through a Shape. CopyValue and
 * EqualValues choose by kind and hand anything composed to a helper, which comes back to them for
 * the elements, members or held objects inside. Constant members take part in neither. The
 * accessors of Shape take pointers to non-const, so const is cast away from values that are just
 * read here.
 */
#include "base/Record.h"
#include "base/ShapeNumbers.h"

#include <cmath>

namespace {

// Relies on the order of ShapeKind: whatever stands up to Enum is copied as raw bytes, so a kind
// that owns memory has to come after it.
bool IsSimple(ShapeKind kind) { return kind <= ShapeKind::Enum; }

void CopyList(const Shape& shape, void* to, void* from) {
	const Shape& element = *shape.element;
	const auto [first, count] = shape.elements(from);
	// CopyHeld writes into an object that is already there. Dropping the old pointers first makes
	// it create new ones, so that others who hold the old objects do not see them change.
	if (element.kind == ShapeKind::Pointer) shape.resize(to, 0);
	shape.resize(to, count);
	// The target's address is asked for after the resize, which may have moved the elements. An
	// empty list may have no address at all, and memcpy must not get a null pointer even for zero
	// bytes.
	if (IsSimple(element.kind) && count > 0) {
		std::memcpy(shape.elements(to).first, first, count * element.size);
		return;
	}
	for (std::size_t i = 0; i < count; ++i) CopyValue(element, ElementAt(shape, to, i), ElementAt(shape, from, i));
}

void CopyEntries(const Shape& shape, void* to, void* from) {
	struct Context {
		const Shape& shape;
		void* to;
	} context{shape, to};
	// Without this, keys that the source lacks would stay in the target.
	shape.clear(to);
	shape.visit(from, &context, [](void* passed, const void* key, void* value) {
		const auto& [shape, to] = *static_cast<Context*>(passed);
		void* copy = shape.put(to, key);
		// Null means that the entry has no value to fill, and then adding the key was all.
		if (copy) CopyValue(*shape.element, copy, value);
	});
}

void CopyRecord(const Shape& shape, void* to, const void* from) {
	const MemberTable& table = shape.table(from);
	// Tables are compared by address, so a class must have a single one. The check comes before
	// this record's first member is written, but when a nested record throws, the members before
	// it have been copied already.
	if (&shape.table(to) != &table) throw InvalidOperationException("a record is only copied to one of the same class");
	for (const Member& member : table.members()) {
		if (!member.constant) CopyValue(*member.shape, member.In(to), member.In(from));
	}
}

void CopyHeld(const Shape& shape, void* to, void* from) {
	const void* source = shape.target(from);
	if (!source) return shape.clear(to);
	void* target = shape.target(to);
	// An object that is already there is kept and filled, so its other holders see the new
	// content. One is created just where there was none.
	if (!target) target = shape.create(to, nullptr);
	if (!target) throw InvalidOperationException("no object can be made to copy to");
	CopyValue(*shape.element, target, source);
}

struct Comparison {
	const Shape& shape;
	void* other;
	std::size_t count = 0;
	bool equal = true;
};

bool EqualEntries(const Shape& shape, void* left, void* right) {
	Comparison comparison{shape, right};
	shape.visit(left, &comparison, [](void* passed, const void* key, void* value) {
		auto& [shape, other, count, equal] = *static_cast<Comparison*>(passed);
		// The visit cannot be stopped from here. After the first difference the lookup is skipped,
		// which leaves the counterpart null and the result false, while the counting goes on.
		void* counterpart = equal ? shape.find(other, key) : nullptr;
		equal = counterpart && (!value || EqualValues(*shape.element, value, counterpart));
		++count;
	});
	std::size_t others = 0;
	shape.visit(right, &others, [](void* passed, const void*, void*) { ++*static_cast<std::size_t*>(passed); });
	// The lookups go from left to right and would miss extra entries on the right: with {a} and
	// {a, b} everything on the left is found, but 1 is not 2. Order plays no part.
	return comparison.equal && comparison.count == others;
}

bool EqualLists(const Shape& shape, void* left, void* right) {
	const std::size_t count = shape.elements(left).count;
	if (shape.elements(right).count != count) return false;
	for (std::size_t i = 0; i < count; ++i) {
		if (!EqualValues(*shape.element, ElementAt(shape, left, i), ElementAt(shape, right, i))) return false;
	}
	return true;
}

bool EqualRecords(const Shape& shape, const void* left, const void* right) {
	const MemberTable& table = shape.table(left);
	if (&shape.table(right) != &table) return false;
	for (const Member& member : table.members()) {
		if (!member.constant && !EqualValues(*member.shape, member.In(left), member.In(right))) return false;
	}
	return true;
}

template<class Number>
bool EqualFractions(const void* left, const void* right) {
	const Number first = *static_cast<const Number*>(left);
	const Number second = *static_cast<const Number*>(right);
	// Two NaNs count as equal, so a value equals its own copy. Zero and minus zero are equal too,
	// though their bytes differ.
	return first == second || (std::isnan(first) && std::isnan(second));
}

} // namespace

void CopyValue(const Shape& shape, void* to, const void* from) {
	// More than a shortcut: copying a map onto itself would clear it before its entries were read.
	if (to == from) return;
	void* source = const_cast<void*>(from);
	switch (shape.kind) {
	case ShapeKind::Text: *static_cast<std::string*>(to) = *static_cast<const std::string*>(from); return;
	case ShapeKind::Json: *static_cast<JsonValue*>(to) = *static_cast<const JsonValue*>(from); return;
	case ShapeKind::List:
	case ShapeKind::Array: return CopyList(shape, to, source);
	case ShapeKind::Set:
	case ShapeKind::Map: return CopyEntries(shape, to, source);
	case ShapeKind::Record: return CopyRecord(shape, to, from);
	case ShapeKind::Pointer:
	case ShapeKind::Optional: return CopyHeld(shape, to, source);
	case ShapeKind::Custom: return shape.copy(to, from);
	default: std::memcpy(to, from, shape.size);
	}
}

bool EqualValues(const Shape& shape, const void* left, const void* right) {
	void* first = const_cast<void*>(left);
	void* second = const_cast<void*>(right);
	switch (shape.kind) {
	case ShapeKind::Float: return EqualFractions<float>(left, right);
	case ShapeKind::Double: return EqualFractions<double>(left, right);
	case ShapeKind::Text: return *static_cast<const std::string*>(left) == *static_cast<const std::string*>(right);
	case ShapeKind::Json: return *static_cast<const JsonValue*>(left) == *static_cast<const JsonValue*>(right);
	case ShapeKind::List:
	case ShapeKind::Array: return EqualLists(shape, first, second);
	case ShapeKind::Set:
	case ShapeKind::Map: return EqualEntries(shape, first, second);
	case ShapeKind::Record: return EqualRecords(shape, left, right);
	case ShapeKind::Pointer:
	case ShapeKind::Optional: {
		const void* held = shape.target(first);
		const void* other = shape.target(second);
		// Two held objects are compared by content. Otherwise at least one side is null, and the
		// two are equal just when both are.
		return held && other ? EqualValues(*shape.element, held, other) : held == other;
	}
	case ShapeKind::Custom: return shape.equal(left, right);
	// Comparing bytes suits the remaining plain kinds. Float and Double are handled above because
	// of NaN and minus zero.
	default: return std::memcmp(left, right, shape.size) == 0;
	}
}
