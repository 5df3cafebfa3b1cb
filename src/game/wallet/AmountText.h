#pragma once

#include <cstdint>
#include <string>

namespace critters {

// Formats an amount for prices, wallets and rewards: 9999, 12.3K, 1.23M. It is rounded down, so that a player never
// sees more than there is.
std::string ToCurrencyString(std::int64_t value);
// Always formats in thousands, or always in millions.
std::string ToKCurrencyString(std::int64_t value);
std::string ToMCurrencyString(std::int64_t value);
// Formats experience, stats and scores in full: 1,234,567.
std::string ToGroupedString(std::int64_t value);

} // namespace critters
