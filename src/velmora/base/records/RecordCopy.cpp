/*
 * Copies and compares described values by walking two of them in step. CopyValue and EqualValues
 * switch on the descriptor's kind and hand containers, records and held objects to helpers, which
 * call back into them for the parts, so nesting is followed to its end. Simple kinds end the
 * recursion as raw bytes, except that fractions are compared by value. Maps and sets are walked by
 * the descriptor's visit function, whose callbacks get their state through an untyped context
 * pointer.
 */
#include "velmora/base/records/NumberDescriptors.h"
#include "velmora/base/records/Record.h"

#include <cmath>

namespace velmora {

namespace {

// Relies on the order of TypeKind: kinds up to Enum are treated as values whose bytes can be
// copied as they are.
bool IsSimple(TypeKind kind) { return kind <= TypeKind::Enum; }

void CopyList(const TypeDescriptor& descriptor, void* to, void* from) {
	const TypeDescriptor& element = *descriptor.element;
	const auto [first, count] = descriptor.elements(from);
	// Dropping the old pointers first makes CopyHeld create new objects; otherwise it would write
	// into the objects that the list held before.
	if (element.kind == TypeKind::Pointer) descriptor.resize(to, 0);
	descriptor.resize(to, count);
	if (IsSimple(element.kind) && count > 0) {
		std::memcpy(descriptor.elements(to).first, first, count * element.size);
		return;
	}
	for (std::size_t i = 0; i < count; ++i)
		CopyValue(element, ElementAt(descriptor, to, i), ElementAt(descriptor, from, i));
}

void CopyEntries(const TypeDescriptor& descriptor, void* to, void* from) {
	struct Context {
		const TypeDescriptor& descriptor;
		void* to;
	} context{descriptor, to};
	descriptor.clear(to);
	descriptor.visit(from, &context, [](void* passed, const void* key, void* value) {
		const auto& [descriptor, to] = *static_cast<Context*>(passed);
		void* copy = descriptor.put(to, key);
		if (copy) CopyValue(*descriptor.element, copy, value);
	});
}

void CopyRecord(const TypeDescriptor& descriptor, void* to, const void* from) {
	const MemberTable& table = descriptor.table(from);
	// The table's address stands for the class, so two records of different classes behind one
	// base type are refused before a member is touched.
	if (&descriptor.table(to) != &table)
		throw InvalidOperationException("a record is only copied to one of the same class");
	for (const Member& member : table.members()) {
		if (!member.constant) CopyValue(*member.descriptor, member.In(to), member.In(from));
	}
}

void CopyHeld(const TypeDescriptor& descriptor, void* to, void* from) {
	const void* source = descriptor.target(from);
	if (!source) return descriptor.clear(to);
	// An object already held is written into, not replaced, so other pointers to it see the new
	// content.
	void* target = descriptor.target(to);
	if (!target) target = descriptor.create(to, nullptr);
	if (!target) throw InvalidOperationException("no object can be made to copy to");
	CopyValue(*descriptor.element, target, source);
}

struct Comparison {
	const TypeDescriptor& descriptor;
	void* other;
	std::size_t count = 0;
	bool equal = true;
};

// Looks up the left entries in the right container, then compares counts, so order does not
// matter. With left {a, b} and right {a, b, c}, both lookups can succeed, but 2 against 3 entries
// makes them unequal.
bool EqualEntries(const TypeDescriptor& descriptor, void* left, void* right) {
	Comparison comparison{descriptor, right};
	descriptor.visit(left, &comparison, [](void* passed, const void* key, void* value) {
		auto& [descriptor, other, count, equal] = *static_cast<Comparison*>(passed);
		// The callback cannot stop the visit, so after a mismatch the remaining entries are just
		// counted.
		void* counterpart = equal ? descriptor.find(other, key) : nullptr;
		equal = counterpart && (!value || EqualValues(*descriptor.element, value, counterpart));
		++count;
	});
	std::size_t others = 0;
	descriptor.visit(right, &others, [](void* passed, const void*, void*) { ++*static_cast<std::size_t*>(passed); });
	return comparison.equal && comparison.count == others;
}

bool EqualLists(const TypeDescriptor& descriptor, void* left, void* right) {
	const std::size_t count = descriptor.elements(left).count;
	if (descriptor.elements(right).count != count) return false;
	for (std::size_t i = 0; i < count; ++i) {
		if (!EqualValues(*descriptor.element, ElementAt(descriptor, left, i), ElementAt(descriptor, right, i)))
			return false;
	}
	return true;
}

bool EqualRecords(const TypeDescriptor& descriptor, const void* left, const void* right) {
	const MemberTable& table = descriptor.table(left);
	if (&descriptor.table(right) != &table) return false;
	for (const Member& member : table.members()) {
		if (!member.constant && !EqualValues(*member.descriptor, member.In(left), member.In(right))) return false;
	}
	return true;
}

template<class Number>
bool EqualFractions(const void* left, const void* right) {
	const Number first = *static_cast<const Number*>(left);
	const Number second = *static_cast<const Number*>(right);
	// NaN differs from itself under ==, so without the second test a record holding one would not
	// equal its own copy.
	return first == second || (std::isnan(first) && std::isnan(second));
}

} // namespace

void CopyValue(const TypeDescriptor& descriptor, void* to, const void* from) {
	// Copying a value onto itself must stop here: CopyEntries clears the target first, which would
	// empty the source as well.
	if (to == from) return;
	void* source = const_cast<void*>(from);
	switch (descriptor.kind) {
	case TypeKind::Text: *static_cast<std::string*>(to) = *static_cast<const std::string*>(from); return;
	case TypeKind::Json: *static_cast<JsonValue*>(to) = *static_cast<const JsonValue*>(from); return;
	case TypeKind::List:
	case TypeKind::Array: return CopyList(descriptor, to, source);
	case TypeKind::Set:
	case TypeKind::Map: return CopyEntries(descriptor, to, source);
	case TypeKind::Record: return CopyRecord(descriptor, to, from);
	case TypeKind::Pointer:
	case TypeKind::Optional: return CopyHeld(descriptor, to, source);
	case TypeKind::Custom: return descriptor.copy(to, from);
	default: std::memcpy(to, from, descriptor.size);
	}
}

bool EqualValues(const TypeDescriptor& descriptor, const void* left, const void* right) {
	void* first = const_cast<void*>(left);
	void* second = const_cast<void*>(right);
	switch (descriptor.kind) {
	case TypeKind::Float: return EqualFractions<float>(left, right);
	case TypeKind::Double: return EqualFractions<double>(left, right);
	case TypeKind::Text: return *static_cast<const std::string*>(left) == *static_cast<const std::string*>(right);
	case TypeKind::Json: return *static_cast<const JsonValue*>(left) == *static_cast<const JsonValue*>(right);
	case TypeKind::List:
	case TypeKind::Array: return EqualLists(descriptor, first, second);
	case TypeKind::Set:
	case TypeKind::Map: return EqualEntries(descriptor, first, second);
	case TypeKind::Record: return EqualRecords(descriptor, left, right);
	case TypeKind::Pointer:
	case TypeKind::Optional: {
		const void* held = descriptor.target(first);
		const void* other = descriptor.target(second);
		// With one side missing, held == other is true just when both are null.
		return held && other ? EqualValues(*descriptor.element, held, other) : held == other;
	}
	case TypeKind::Custom: return descriptor.equal(left, right);
	default: return std::memcmp(left, right, descriptor.size) == 0;
	}
}

} // namespace velmora
