#pragma once

#include <cstdint>
#include <string>

namespace velmora {

struct CurrencyAmount {
	std::int64_t amount = 0;
	std::string type;

	bool operator==(const CurrencyAmount&) const = default;
	std::string ToText() const;
};

// An exchange rate: the source amount is worth the target amount.
struct ConversionPair {
	CurrencyAmount source;
	CurrencyAmount target;

	bool operator==(const ConversionPair&) const = default;
	friend std::uint32_t KeyHash(const ConversionPair& pair);
	std::string ToText() const;
};

} // namespace velmora
