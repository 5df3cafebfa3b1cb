#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/text/Text.h"

namespace velmora {

// A map whose keys are found whatever their case, such as the attributes of an HTML element. Stored in lower case.
template<class Value>
class CaseInsensitiveMap : private OrderedMap<std::string, Value> {
	using Base = OrderedMap<std::string, Value>;

public:
	using Base::begin;
	using Base::empty;
	using Base::end;
	using Base::size;

	CaseInsensitiveMap() = default;
	CaseInsensitiveMap(const Base& entries) {
		for (const auto& [key, value] : entries) Set(key, value);
	}

	const Value* Find(std::string_view key) const { return Base::Find(ToLower(key)); }
	// Throws ArgumentException when there is none.
	const Value& At(std::string_view key) const { return Base::At(ToLower(key)); }
	Value ValueOr(std::string_view key, Value fallback) const {
		return Base::ValueOr(ToLower(key), std::move(fallback));
	}
	void Set(std::string_view key, Value value) { Base::Set(ToLower(key), std::move(value)); }
};

} // namespace velmora
