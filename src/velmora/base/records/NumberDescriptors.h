#pragma once

#include "velmora/base/records/TypeDescriptor.h"

#include <cstring>
#include <utility>

namespace velmora {

// Type-erased access to integer fields, selected by TypeKind. Enumerations are stored as integers too.

template<class Action>
auto WithWholeType(TypeKind kind, Action action) {
	switch (kind) {
	case TypeKind::Int8: return action(std::int8_t());
	case TypeKind::UInt8: return action(std::uint8_t());
	case TypeKind::Int16: return action(std::int16_t());
	case TypeKind::UInt16: return action(std::uint16_t());
	case TypeKind::Int32: return action(std::int32_t());
	case TypeKind::UInt32: return action(std::uint32_t());
	case TypeKind::Int64: return action(std::int64_t());
	default: return action(std::uint64_t());
	}
}

// False when the number is outside the field's range.
template<class Number>
bool StoreWhole(TypeKind kind, void* field, Number number) {
	return WithWholeType(kind, [&]<class T>(T stored) {
		if (!std::in_range<T>(number)) return false;
		stored = static_cast<T>(number);
		std::memcpy(field, &stored, sizeof(T));
		return true;
	});
}

// Unsigned 64-bit numbers keep their bits.
inline std::int64_t LoadWhole(TypeKind kind, const void* field) {
	return WithWholeType(kind, [field]<class T>(T stored) {
		std::memcpy(&stored, field, sizeof(T));
		return static_cast<std::int64_t>(stored);
	});
}

inline bool IsWhole(TypeKind kind) { return kind >= TypeKind::Int8 && kind <= TypeKind::UInt64; }

} // namespace velmora
